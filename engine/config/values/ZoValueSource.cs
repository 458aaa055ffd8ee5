namespace Zorlane.Engine.Config;

/// <summary>Where a value's content came from. A value holds a set of these; a mask made of several matches a value that holds any of them.</summary>
[Flags]
public enum ZoValueSource
{
    /// <summary>As a mask it matches every value, undefined ones included.</summary>
    Any = 0,
    Undefined = 2,
    CodeDefault = 4,
    AppBundle = 8,
    Downloaded = 16,
    LocalTest = 32,
    UnsavedChanges = 64,
    /// <summary>Only a mask: values whose own synchronisation is switched off.</summary>
    SyncExplicitlyDisabled = 128,
    RequiresUpload = 256,
    /// <summary>Only a mask: every synchronised value.</summary>
    ForceUploadAll = 512,
}
