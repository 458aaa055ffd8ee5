using System.Numerics;

namespace Zorlane.Host;

public sealed class Row : Component
{
    [FromTemplate] public Vector2 Step { get; set; } = default!;
    public void Arrange() => throw null!;
}
