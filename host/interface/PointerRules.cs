namespace Zorlane.Host;

/// <summary>Settings for pointer events, which also work without this component.</summary>
public sealed class PointerRules : Component
{
    internal const int UsualThreshold = 50;

    /// <summary>The distance in pixels after which a held pointer scrolls instead of pressing.</summary>
    [FromTemplate] public int DragThreshold { get; set; } = UsualThreshold;

    internal override void Join() => Host.Pointer.Rules = this;

    internal override void Leave()
    {
        if (Host.Pointer.Rules == this)
            Host.Pointer.Rules = null;
    }
}
