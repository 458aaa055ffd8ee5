namespace Zorlane.Engine.Core;

/// <summary>Stands before the archive itself and before each of its files.</summary>
public sealed class ZoArchiveBlobHeader
{
    public const string ZoArchiveId = "zoah";
    public const string ZoArchiveFileId = "zafh";

    public string? Id { get; init; }

    /// <summary>How many of the bytes that follow belong to it; −1: not given.</summary>
    public long ContentSize { get; init; } = -1;
}
