using System.Numerics;

namespace Zorlane.Host;

/// <summary>One particle, in world space.</summary>
public struct Particle
{
    public Vector3 Position { get; set; }

    /// <summary>Squares per second.</summary>
    public Vector3 Velocity { get; set; }

    /// <summary>The whole life span in seconds.</summary>
    public float StartLife { get; set; }

    public float LifeLeft { get; set; }
}
