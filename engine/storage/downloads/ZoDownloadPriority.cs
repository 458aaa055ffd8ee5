namespace Zorlane.Engine.Storage;

/// <summary>Downloads with the lowest value are served first.</summary>
public enum ZoDownloadPriority
{
    Highest,
    Higher,
    High,
    Normal,
    Low,
    Lower,
    Lowest,

    /// <summary>The number of priorities.</summary>
    Count,
}
