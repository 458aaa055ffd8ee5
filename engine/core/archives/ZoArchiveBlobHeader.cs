namespace Zorlane.Engine.Core;

/// <summary>Precedes the archive itself and each of its files.</summary>
public sealed class ZoArchiveBlobHeader
{
    public const string ZoArchiveId = "zoah";
    public const string ZoArchiveFileId = "zafh";

    public string? Id { get; init; }

    /// <summary>The number of bytes after the header that belong to it, or −1 if not given.</summary>
    public long ContentSize { get; init; } = -1;
}
