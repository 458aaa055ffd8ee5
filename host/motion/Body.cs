using System.Numerics;

namespace Zorlane.Host;

public sealed class Body : Component
{
    public Vector2 Position { get; set; } = default!;
    public Vector2 Velocity { get; set; } = default!;
    public float Spin { get; set; } = default!;
    [FromTemplate] public float Mass { get; set; } = default!;
    [FromTemplate] public float Drag { get; set; } = default!;
    [FromTemplate] public float GravityScale { get; set; } = default!;
    [FromTemplate] public bool Simulated { get; set; } = default!;
    public bool IsAsleep { get; } = default!;
    public void Push(Vector2 impulse) => throw null!;
    public void Pull(Vector2 force) => throw null!;
}
