using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>How soft a kind of gem is.</summary>
public sealed class LuGemSquishSettings : Asset
{
    /// <summary>How much of its size it gains in a second of falling.</summary>
    [FromTemplate] public float FallingStretchRate = 0.2f;

    /// <summary>How fast it wobbles after landing; must not be 0 if it stretches in the fall.</summary>
    [FromTemplate] public float LandedStretchRate = 1f;

    /// <summary>How much of the wobble is lost in a second; must not be 0 if it stretches in the fall.</summary>
    [FromTemplate] public float Damping = 6f;
}
