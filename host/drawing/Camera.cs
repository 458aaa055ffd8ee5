using System.Numerics;

namespace Zorlane.Host;

public sealed class Camera : Component
{
    [FromTemplate] public float Size { get; set; } = default!;
    [FromTemplate] public float LeastWidth { get; set; } = default!;
    [FromTemplate] public bool IsMain { get; set; } = default!;
    [FromTemplate] public Color Background { get; set; } = default!;
    public Vector2 ToScreen(Vector3 world) => throw null!;
    public Vector2 ToViewport(Vector3 world) => throw null!;
    public Vector3 ToWorld(Vector2 pixels, float z = 0) => throw null!;
}
