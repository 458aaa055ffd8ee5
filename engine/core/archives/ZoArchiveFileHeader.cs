namespace Zorlane.Engine.Core;

/// <summary>Describes one file. The file's bytes follow the header.</summary>
public sealed class ZoArchiveFileHeader
{
    /// <summary>The path below the archive's root, with forward slashes.</summary>
    public string FileName { get; init; } = "";

    /// <summary>Empty when the file has none.</summary>
    public string? Guid { get; init; }

    public long DataSize { get; init; }
}
