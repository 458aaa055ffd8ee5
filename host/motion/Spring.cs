using System.Numerics;

namespace Zorlane.Host;

public sealed class Spring : Component
{
    [FromTemplate] public Vector2 Rest { get; set; } = default!;
    [FromTemplate] public float Frequency { get; set; } = default!;
    [FromTemplate] public float Damping { get; set; } = default!;
}
