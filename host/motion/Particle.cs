using System.Numerics;

namespace Zorlane.Host;

public struct Particle
{
    public Vector3 Position { get; set; }
    public Vector3 Velocity { get; set; }
    public float StartLife { get; set; }
    public float LifeLeft { get; set; }
}
