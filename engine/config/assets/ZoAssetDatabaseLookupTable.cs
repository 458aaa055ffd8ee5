/*
 * Resolves GUIDs, keys and configuration file names against the entries of one decoded file.
 * DecodeInternal parses the entries into run-time dictionaries, and the lookups then read those.
 * Files that the game writes while running are added to the parsed paths only, so GuidToFilePath
 * finds them but ContainsGuid does not. Failures come back as an error text beside an unset path
 * or null, so callers have to check the error before they use the result.
 */
using Zorlane.Engine.Core;
using Zorlane.Engine.Storage;

namespace Zorlane.Engine.Config;

/// <summary>
/// Lists every asset that configuration may refer to, by GUID and in some cases also by a key. The build writes this file.
/// </summary>
public sealed class ZoAssetDatabaseLookupTable : ZoSingletonClientConfigFile<ZoAssetDatabaseLookupTable>
{
    public const string SaveFileName = "AssetLookupTable";

    /// <summary>
    /// Maps a GUID to the path of its asset, with the bundle's name and a colon in front if there
    /// is a bundle.
    /// </summary>
    [HideContainer] public readonly ZoDictionary<ZoReadOnlyString> LookupTable = new(ZoValidityChecks.Optional);
    public readonly ZoDictionary<ZoReadOnlyString> ConfigSingletons = new(ZoValidityChecks.Optional);
    /// <summary>
    /// Maps a key to a GUID. KeyToGuid doesn't check that LookupTable contains that GUID;
    /// ZoAssetDatabase.IsValidConfigFileKey does.
    /// </summary>
    public readonly ZoDictionary<ZoReadOnlyString> KeyedAssets = new(ZoValidityChecks.Optional);

    /// <summary>
    /// Parsed paths by GUID. GuidToFilePath looks here first, which is how a GUID that LookupTable
    /// lacks can still have a path.
    /// </summary>
    private readonly Dictionary<string, Place> _runtimeLookupTable = new(StringComparer.Ordinal);
    private readonly HashSet<string> _runtimeDynamicallyCreatedFiles = new(StringComparer.Ordinal);
    /// <summary>
    /// Maps file names without extension to GUIDs. It is filled while decoding, so files added at
    /// run time are not in it.
    /// </summary>
    private readonly Dictionary<string, string> _runtimeConfigFileNameToGuidTable = new(StringComparer.Ordinal);

    public ZoAssetDatabaseLookupTable() : base(SaveFileName, ZoValidityChecks.Optional, "BuildArtifacts")
    {
    }

    protected override bool CacheJsonNode => true;

    /// <summary>The path of the asset with this GUID. Otherwise an unset path, with the reason.</summary>
    public ZoHostFilePath GuidToFilePath(string? guid, bool allowNone, out string? error)
    {
        if (string.IsNullOrEmpty(guid))
            return PathOfNothing(allowNone, out error);
        error = null;
        if (_runtimeLookupTable.TryGetValue(guid, out var known))
            return known.Path;
        if (LookupTable.GetValue(guid, null) is not { } entry)
        {
            error = "Asset doesn't exist in Zorlane asset database for GUID: \"" + guid + "\"";
            return default;
        }

        var path = CreateFilePath(entry.Value, guid, isEditorTool: false, out error);
        // A failed entry is not stored, so the next call parses it again and reports the error
        // again.
        if (error is null)
            _runtimeLookupTable[guid] = new Place(path);
        return path;
    }

    internal static ZoHostFilePath PathOfNothing(bool allowNone, out string? error)
    {
        error = allowNone ? null : "Invalid asset GUID: [null]";
        return default;
    }

    /// <summary>The GUID stored under a key. Otherwise null, with the reason.</summary>
    public string? KeyToGuid(string? key, bool allowNone, out string? error)
    {
        error = null;
        // A null key with allowNone gives null without an error, so a null result alone doesn't
        // mean failure.
        if (key is null)
            error = allowNone ? null : "Invalid named file: [null]";
        else if (!KeyedAssets.ContainsKey(key))
            error = "Named file doesn't exist in Zorlane asset database for key: \"" + key + "\"";
        else if (KeyedAssets[key].IsNullOrUndefined)
            error = "Null or undefined GUID for file key: \"" + key + "\"";
        else
            return KeyedAssets[key].Value;
        return null;
    }

    public string? FileNameToGuid(string fileName) => _runtimeConfigFileNameToGuidTable.GetValueOrDefault(fileName);

    public bool ContainsGuid(string? guid) => guid is not null && LookupTable.ContainsKey(guid);

    /// <summary>
    /// Adds a file that the game wrote itself. Its folder has no meaning, because such files are read by name from the folder of
    /// downloads.
    /// </summary>
    public void AddDynamicallyCreatedFile(string guid, string fileName, string fileExtension) =>
        AddDynamicallyCreatedFile(guid, new ZoHostFilePath(ZoHostFolderTypes.StreamingAssets, "Not/A/FolderPath", fileName, fileExtension));

    public void AddDynamicallyCreatedFile(string guid, ZoHostFilePath path)
    {
        // A GUID that already has a path keeps it and is not marked as created at run time.
        if (_runtimeLookupTable.TryAdd(guid, new Place(path)))
            _runtimeDynamicallyCreatedFiles.Add(guid);
    }

    public bool IsDynamicallyCreatedFile(string guid) => _runtimeDynamicallyCreatedFiles.Contains(guid);

    /// <summary>Turns an entry such as <c>Art:Assets/Prefabs/Gem.prefab</c> into a path.</summary>
    public static ZoHostFilePath CreateFilePath(string? assetPath, string? guidForMessages, bool isEditorTool, out string? error)
    {
        error = null;
        if (string.IsNullOrEmpty(assetPath))
        {
            error = "Invalid assetPath=" + assetPath.ToStringNullSafe(convertEmptyString: true);
            return default;
        }

        var folderType = DetermineFolderType(assetPath, out error);
        if (error is not null)
        {
            error += "; guid=" + guidForMessages;
            return default;
        }

        // Art:Assets/Prefabs/Gem.prefab gives the bundle Art, the file name Gem and the extension
        // .prefab. A path from an editor tool is not split at a colon, and its bundle stays null.
        string? bundle = null;
        string path = ZoFileUtils.ConformEditorPathsToRelative(isEditorTool ? assetPath : ParseLookupPath(assetPath, out bundle));
        string fileName = Path.GetFileNameWithoutExtension(path);
        // A path such as Assets/.prefab has nothing in front of its extension and is refused here.
        if (fileName.Length == 0)
        {
            error = "Invalid path: empty or null file name; guid=" + guidForMessages.ToStringNullSafe(convertEmptyString: true);
            return default;
        }
        return new ZoHostFilePath(folderType, ZoFileUtils.UnixPath(Path.GetDirectoryName(path) ?? ""), fileName, Path.GetExtension(path), bundle);
    }

    /// <summary>The whole text counts, including a bundle's name, so bundle names must not contain these words.</summary>
    public static ZoHostFolderTypes DetermineFolderType(string path, out string? error)
    {
        ZoAssert.IsNotNull(path);
        error = null;
        // The order matters, because StreamingAssets also contains the word Assets. Likewise
        // Assets/Resources/Gem.png contains two of the words and has to count as Resources.
        if (path.Contains("StreamingAssets", StringComparison.Ordinal))
            return ZoHostFolderTypes.StreamingAssets;
        if (path.Contains("Resources", StringComparison.Ordinal))
            return ZoHostFolderTypes.Resources;
        if (path.Contains("Assets", StringComparison.Ordinal))
            return ZoHostFolderTypes.ScenePath;
        error = "Invalid path: Must be relative to the project folder.  Could not find folder StreamingAssets, Resources, or Assets; Path=" + path;
        // This value has no meaning while error is set. CreateFilePath checks error before it uses
        // the folder type.
        return ZoHostFolderTypes.Resources;
    }

    public static string ParseLookupPath(string lookupPath, out string? assetBundleName)
    {
        // In Art:Assets/Gem.png the colon is at 3, so the path starts at 4. Without a colon the
        // index is -1, the slice starts at 0 and the whole text is the path.
        int colon = lookupPath.IndexOf(':', StringComparison.Ordinal);
        assetBundleName = colon < 0 ? null : lookupPath[..colon];
        return lookupPath[(colon + 1)..];
    }

    /// <summary>
    /// The reverse of ParseLookupPath. Null leaves out the colon, while an empty name would still
    /// write one.
    /// </summary>
    public static string CreateLookupPath(string? assetBundleName, string assetPath) =>
        assetBundleName is null ? assetPath : assetBundleName + ":" + assetPath;

    protected override void DecodeInternal(ZoJsonNode? node, ZoValueSource source)
    {
        base.DecodeInternal(node, source);
        // Both dictionaries are derived from LookupTable, so they are emptied and rebuilt once the
        // base call has decoded the new entries.
        _runtimeConfigFileNameToGuidTable.Clear();
        _runtimeLookupTable.Clear();
        foreach (string guid in LookupTable.Keys)
        {
            // The call also stores each path that parses in _runtimeLookupTable. If two
            // configuration files share a name, TryAdd keeps the GUID that comes first.
            var path = GuidToFilePath(guid, allowNone: false, out _);
            if (path.FileExtension == FileExtension)
                _runtimeConfigFileNameToGuidTable.TryAdd(path.FileName, guid);
        }
    }

    /// <summary>A class, because a dictionary of structures would be compiled anew at every start.</summary>
    private sealed class Place(ZoHostFilePath path)
    {
        public ZoHostFilePath Path { get; } = path;
    }
}
