using System.Numerics;

namespace Zorlane.Host;

public sealed class PickArea : Component
{
    [FromTemplate] public Vector2 Size { get; set; } = default!;
    [FromTemplate] public Vector2 Offset { get; set; } = default!;
    [FromTemplate] public string Layer { get; set; } = default!;
    public static PickArea? CastRay(Vector3 from, Vector3 direction, float length, string layer) => throw null!;
}
