using System.Numerics;

namespace Zorlane.Host;

/// <summary>One particle of a particle system, in the world.</summary>
public struct Particle
{
    public Vector3 Position { get; set; }

    /// <summary>In squares per second.</summary>
    public Vector3 Velocity { get; set; }

    /// <summary>The particle's whole lifetime in seconds.</summary>
    public float StartLife { get; set; }

    public float LifeLeft { get; set; }
}
