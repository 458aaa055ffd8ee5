namespace Zorlane.Host;

/// <summary>Events flow with or without such a component.</summary>
public sealed class PointerRules : Component
{
    internal const int UsualThreshold = 50;

    /// <summary>How many pixels a held pointer has to move before it scrolls instead of pressing.</summary>
    [FromTemplate] public int DragThreshold { get; set; } = UsualThreshold;

    internal override void Join() => Host.Pointer.Rules = this;

    internal override void Leave()
    {
        if (Host.Pointer.Rules == this)
            Host.Pointer.Rules = null;
    }
}
