using System.Numerics;

namespace Zorlane.Host;

/// <summary>Draws the body of its object back to where it belongs.</summary>
public sealed class Spring : Component
{
    /// <summary>Where it belongs, as seen from the parent.</summary>
    [FromTemplate] public Vector2 Rest { get; set; }

    /// <summary>Swings a second; 0 lets the body go.</summary>
    [FromTemplate] public float Frequency { get; set; }

    /// <summary>0 swings for ever, 1 comes back without a swing.</summary>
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
