using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>The softness of a kind of gem.</summary>
public sealed class LuGemSquishSettings : Asset
{
    /// <summary>The fraction of its size that it gains per second of falling.</summary>
    [FromTemplate] public float FallingStretchRate = 0.2f;

    /// <summary>The speed of the wobble after landing. Must not be 0 if the gem stretches during the fall.</summary>
    [FromTemplate] public float LandedStretchRate = 1f;

    /// <summary>The decrease of the wobble per second. Must not be 0 if the gem stretches during the fall.</summary>
    [FromTemplate] public float Damping = 6f;
}
