namespace Zorlane.Engine.Storage;

/// <summary>The host's folder that a <see cref="ZoHostFilePath"/> starts from. Only the persistent and the cache folder can be written.</summary>
public enum ZoHostFolderTypes
{
    /// <summary>Assets that are loaded by name, without extension.</summary>
    Resources,

    /// <summary>Files shipped in the package.</summary>
    StreamingAssets,

    PersistentDataPath,
    TemporaryCachePath,

    /// <summary>A scene's or template's path, taken as it stands.</summary>
    ScenePath,

    /// <summary>The folder of an authoring project: for tools only.</summary>
    Project,
}
