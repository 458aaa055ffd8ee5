namespace Zorlane.Engine.Config;

/// <summary>
/// The origin of a value's content. A value can have several of these flags. A mask of several flags matches a value that has any
/// of them.
/// </summary>
[Flags]
public enum ZoValueSource
{
    /// <summary>As a mask, matches every value, including undefined ones.</summary>
    Any = 0,
    Undefined = 2,
    CodeDefault = 4,
    AppBundle = 8,
    Downloaded = 16,
    LocalTest = 32,
    UnsavedChanges = 64,
    /// <summary>Only used as a mask: values whose own synchronisation is switched off.</summary>
    SyncExplicitlyDisabled = 128,
    RequiresUpload = 256,
    /// <summary>Only used as a mask: every synchronised value.</summary>
    ForceUploadAll = 512,
}
