namespace Zorlane.Engine.Storage;

/// <summary>
/// The root folder of a <see cref="ZoHostFilePath"/>. Only the persistent folder and the cache folder can be written.
/// </summary>
public enum ZoHostFolderTypes
{
    /// <summary>Assets loaded by name, without extension.</summary>
    Resources,

    /// <summary>Files in the package.</summary>
    StreamingAssets,

    PersistentDataPath,
    TemporaryCachePath,

    /// <summary>The unchanged path of a scene or template.</summary>
    ScenePath,

    /// <summary>The folder of an authoring project, only for tools.</summary>
    Project,
}
