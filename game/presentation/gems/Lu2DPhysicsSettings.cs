using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>One way of throwing a piece.</summary>
public sealed class Lu2DPhysicsSettings : Asset
{
    /// <summary>Squares a second; the real one is drawn between the two.</summary>
    [FromTemplate] public float XVelocityMin, XVelocityMax;

    [FromTemplate] public float YVelocity;

    /// <summary>Degrees a second; the real one is drawn between the two.</summary>
    [FromTemplate] public float AngularVelocityMin, AngularVelocityMax;

    [FromTemplate] public float GravityMultiplier;
    [FromTemplate] public float LinearDrag;

    /// <summary>Seconds; 0: no throw at all.</summary>
    [FromTemplate] public float Duration;
}
