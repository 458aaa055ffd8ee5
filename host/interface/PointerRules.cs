namespace Zorlane.Host;

/// <summary>Settings for pointer events. Without this component the defaults apply.</summary>
public sealed class PointerRules : Component
{
    internal const int UsualThreshold = 50;

    /// <summary>The pixels that a held pointer has to move before it scrolls instead of pressing.</summary>
    [FromTemplate] public int DragThreshold { get; set; } = UsualThreshold;

    internal override void Join() => Host.Pointer.Rules = this;

    internal override void Leave()
    {
        if (Host.Pointer.Rules == this)
            Host.Pointer.Rules = null;
    }
}
