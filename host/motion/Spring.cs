using System.Numerics;

namespace Zorlane.Host;

/// <summary>Pulls the body on its object back to its parent.</summary>
public sealed class Spring : Component
{
    /// <summary>Oscillations per second; 0 disables the spring.</summary>
    [FromTemplate] public float Frequency { get; set; }

    /// <summary>The damping ratio: 0 oscillates for ever, 1 returns without overshooting.</summary>
    [FromTemplate] public float Damping { get; set; }

    internal Vector2 RestInWorld => Transform.Parent is { } parent ? new(parent.Position.X, parent.Position.Y) : Vector2.Zero;
}
