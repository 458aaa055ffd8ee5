using System.Numerics;

namespace Zorlane.Host;

/// <summary>Pulls the body on its object back to a resting place.</summary>
public sealed class Spring : Component
{
    /// <summary>The resting place in the parent's local space.</summary>
    [FromTemplate] public Vector2 Rest { get; set; }

    /// <summary>Oscillations per second; 0 disables the spring.</summary>
    [FromTemplate] public float Frequency { get; set; }

    /// <summary>The damping ratio: 0 oscillates for ever, 1 returns without overshooting.</summary>
    [FromTemplate] public float Damping { get; set; }

    internal Vector2 RestInWorld
    {
        get
        {
            var rest = new Vector3(Rest, Transform.LocalPosition.Z);
            var world = Transform.Parent is { } parent ? parent.ToWorld(rest) : rest;
            return new Vector2(world.X, world.Y);
        }
    }
}
