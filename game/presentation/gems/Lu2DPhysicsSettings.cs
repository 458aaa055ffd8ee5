using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>The settings for one kind of throw.</summary>
public sealed class Lu2DPhysicsSettings : Asset
{
    /// <summary>In squares per second. The value is random between the two.</summary>
    [FromTemplate] public float XVelocityMin, XVelocityMax;

    [FromTemplate] public float YVelocity;

    /// <summary>In degrees per second. The value is random between the two.</summary>
    [FromTemplate] public float AngularVelocityMin, AngularVelocityMax;

    [FromTemplate] public float GravityMultiplier;
    [FromTemplate] public float LinearDrag;

    /// <summary>In seconds. There is no throw for 0.</summary>
    [FromTemplate] public float Duration;
}
