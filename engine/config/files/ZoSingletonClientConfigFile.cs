namespace Zorlane.Engine.Config;

/// <summary>Marks files with one shared object per class.</summary>
public interface IZoSingletonClientConfigFile;

/// <summary>A file with one shared object. It needs a parameterless constructor that sets its file name and folder.</summary>
public abstract class ZoSingletonClientConfigFile<T> : ZoClientConfigFile, IZoSingletonClientConfigFile where T : ZoSingletonClientConfigFile<T>
{
    protected ZoSingletonClientConfigFile(string key, ZoValidityChecks checks, string folderName) : base(key, checks, folderName)
    {
    }

    protected ZoSingletonClientConfigFile(string key, string folderName) : base(key, folderName)
    {
    }

    /// <summary>The shared object, loaded on first use.</summary>
    public static T Instance => ZoAssetDatabase.GetSingletonClientConfigFile<T>(verbose: false);

    /// <summary>Unloads the shared object, so that the next use loads its copies again.</summary>
    public static void Unload() => ZoAssetDatabase.UnloadSingletonClientConfigFile<T>();

    /// <summary>Loads the file before its first use.</summary>
    public static void Touch() => _ = Instance;
}
