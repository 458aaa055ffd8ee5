/*
 * Holds switches that start out on, except Verbose; ToString lists the other three.
 */
namespace Zorlane.Engine.Core;

/// <summary>Options of the tool that builds archives.</summary>
public sealed class ZoArchiveWriterOptions
{
    public bool Recursive { get; set; } = true;
    public bool Compress { get; set; } = true;
    public bool FailIfNoGuid { get; set; } = true;
    public bool Verbose { get; set; }

    public override string ToString() => "Recursive=" + Recursive + " Compress=" + Compress + " FailIfNoGuid=" + FailIfNoGuid;
}
