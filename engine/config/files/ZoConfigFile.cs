using Zorlane.Engine.Core;
using Zorlane.Engine.Storage;

namespace Zorlane.Engine.Config;

/// <summary>A configuration file that knows its folder and can be created and loaded by its class.</summary>
public abstract class ZoConfigFile : ZoJsonFile, IZoCachedAsset
{
    private const int MostFilesWithinEachOther = 16;

    /// <summary>
    /// A command in a file may load other files at once. This set prevents endless loading, for example of a file that leads back
    /// to itself.
    /// </summary>
    private static readonly HashSet<string> _beingLoaded = new(StringComparer.Ordinal);

    protected ZoConfigFile(string key, ZoValidityChecks checks, string folderName) : base(key, checks)
    {
        ZoAssert.IsNotNull(folderName);
        FolderName = folderName;
    }

    public string FolderName { get; set; }
    public bool DisableInspector { get; set; }

    public abstract ZoHostFilePath MainPath { get; }

    /// <summary>
    /// Configuration stays in memory when the assets of a screen are unloaded, because loading it again is expensive.
    /// </summary>
    public virtual bool KeepInMemory => true;

    /// <summary>A copy for experiments in an installed game.</summary>
    public abstract ZoHostFilePath TestPath { get; }

    public abstract void LoadCombined(ZoValidationMode mode, bool verbose);

    public static ZoConfigFile? GetFromCache(string? guid, Type type, bool forceReload, out string? error)
    {
        ZoAssert.IsNotNull(type);
        error = null;
        if (string.IsNullOrEmpty(guid))
        {
            error = "Empty GUID";
            return null;
        }

        if (!forceReload && ZoAssetDatabase.GetAsset(guid) is { } cached)
        {
            if (cached is not ZoConfigFile)
                error = "Unexpected type: " + cached.GetType().Name + " != " + nameof(ZoConfigFile);
            return cached as ZoConfigFile;
        }

        var file = LoadUncached(guid, type, out error);
        if (error is not null || file is null)
            return null;
        ZoAssetDatabase.ReplaceAsset(guid, file);
        return file;
    }

    public static ZoConfigFile? LoadUncached(string? guid, Type type, out string? error)
    {
        var path = ZoAssetDatabase.GuidToAssetPath(guid, allowNone: true, out error);
        if (error is not null || path.IsUnset())
            return null;
        if (_beingLoaded.Count == MostFilesWithinEachOther || !_beingLoaded.Add(guid!))
        {
            error = "Files load each other without end: " + path;
            return null;
        }
        try
        {
            return CreateInstance(path, type, out error);
        }
        finally
        {
            _beingLoaded.Remove(guid!);
        }
    }

    public static ZoConfigFile? CreateInstance(ZoHostFilePath path, Type type, out string? error) =>
        LoadCreatedInstance(ZoConfigUtils.CreateInstanceFromType(type, path), path.GetPath(), type, out error);

    public static ZoConfigFile? CreateInstance(string path, Type type, out string? error) =>
        LoadCreatedInstance(ZoConfigUtils.CreateInstanceFromType(type, path), path, type, out error);

    /// <summary>
    /// Loads a new file object. If its copies can't be read, the object is returned together with an error, so check the error
    /// first.
    /// </summary>
    public static ZoConfigFile? LoadCreatedInstance(ZoConfigFile? file, string path, Type type, out string? error)
    {
        error = file is null ? "Error creating config: type=" + type.Name + "; path=" + path
            : !type.IsInstanceOfType(file) ? "Unexpected type: " + file.GetType().Name + " is not assignable to " + type.Name
            : null;
        if (error is not null)
            return null;

        try
        {
            file!.LoadCombined(ZoValidationMode.ThrowErrors, verbose: false);
        }
        catch (Exception e)
        {
            error = "File has errors: \n" + e.Message;
        }
        return file;
    }
}
