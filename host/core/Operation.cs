namespace Zorlane.Host;

/// <summary>Work that goes on while frames are played; ask it once a frame.</summary>
public class Operation
{
    internal Operation()
    {
    }

    public virtual bool IsDone => Progress >= 1;

    /// <summary>0 to 1.</summary>
    public float Progress { get; internal set; }
}
