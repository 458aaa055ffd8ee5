namespace Zorlane.Engine.Core;

public sealed class ZoArchiveReaderOptions
{
    /// <summary>When false, existing files stay and the archive's copies are skipped.</summary>
    public bool OverwriteDestination { get; set; } = true;

    /// <summary>Whether a file is named by its GUID, with the extension of its name.</summary>
    public bool GuidAsFilename { get; set; } = true;

    public bool Verbose { get; set; }

    public override string ToString() => "Overwrite=" + OverwriteDestination + ", GUID Filename=" + GuidAsFilename;
}
