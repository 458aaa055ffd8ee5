using System.Numerics;

namespace Zorlane.Host;

/// <summary>One spark of a particle system, in the world.</summary>
public struct Particle
{
    public Vector3 Position { get; set; }

    /// <summary>Squares a second.</summary>
    public Vector3 Velocity { get; set; }

    /// <summary>Seconds that it had when it was new.</summary>
    public float StartLife { get; set; }

    public float LifeLeft { get; set; }
}
