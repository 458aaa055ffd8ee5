/*
 * Carries the archive's format version, which ZoArchiveReader accepts only if it equals
 * ZoArchive.CurrentVersion.
 */
namespace Zorlane.Engine.Core;

public sealed class ZoArchiveHeader
{
    public int Version { get; init; }
}
