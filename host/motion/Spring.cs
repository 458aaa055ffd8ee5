using System.Numerics;

namespace Zorlane.Host;

/// <summary>Pulls the body of its object back to its rest position.</summary>
public sealed class Spring : Component
{
    /// <summary>The rest position, relative to the parent.</summary>
    [FromTemplate] public Vector2 Rest { get; set; }

    /// <summary>The number of oscillations per second. For 0 the body is free.</summary>
    [FromTemplate] public float Frequency { get; set; }

    /// <summary>With 0 it oscillates for ever, with 1 it returns without oscillation.</summary>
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
