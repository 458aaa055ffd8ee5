using System.Numerics;

namespace Zorlane.Host;

public sealed class Rectangle : Transform
{
    [FromTemplate] public Vector2 AnchorLow { get; set; } = default!;
    [FromTemplate] public Vector2 AnchorHigh { get; set; } = default!;
    [FromTemplate] public Vector2 Pivot { get; set; } = default!;
    [FromTemplate] public Vector2 Offset { get; set; } = default!;
    [FromTemplate] public Vector2 Size { get; set; } = default!;
    public void GetCorners(Span<Vector3> corners) => throw null!;
    public Vector2 LowerLeft { get; set; } = default!;
}
