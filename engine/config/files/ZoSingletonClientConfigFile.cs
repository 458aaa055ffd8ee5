namespace Zorlane.Engine.Config;

/// <summary>Marks files of which one shared object exists per class.</summary>
public interface IZoSingletonClientConfigFile;

/// <summary>A file of which one shared object exists. It needs a parameterless constructor that names its file and folder.</summary>
public abstract class ZoSingletonClientConfigFile<T> : ZoClientConfigFile, IZoSingletonClientConfigFile where T : ZoSingletonClientConfigFile<T>
{
    protected ZoSingletonClientConfigFile(string key, ZoValidityChecks checks, string folderName) : base(key, checks, folderName)
    {
    }

    protected ZoSingletonClientConfigFile(string key, string folderName) : base(key, folderName)
    {
    }

    /// <summary>The shared object; the first use loads it.</summary>
    public static T Instance => ZoAssetDatabase.GetSingletonClientConfigFile<T>(verbose: false);

    /// <summary>Drops the shared object, so that the next use loads its copies again.</summary>
    public static void Unload() => ZoAssetDatabase.UnloadSingletonClientConfigFile<T>();

    /// <summary>Loads the file ahead of its use.</summary>
    public static void Touch() => _ = Instance;
}
