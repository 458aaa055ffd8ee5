namespace Zorlane.Engine.Storage;

/// <summary>The lowest value is served first.</summary>
public enum ZoDownloadPriority
{
    Highest,
    Higher,
    High,
    Normal,
    Low,
    Lower,
    Lowest,

    /// <summary>How many there are.</summary>
    Count,
}
