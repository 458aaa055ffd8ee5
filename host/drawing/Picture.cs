using System.Numerics;

namespace Zorlane.Host;

public sealed class Picture : Drawable
{
    [FromTemplate] public Sprite? Sprite { get; set; } = default!;
    [FromTemplate] public Vector2? Size { get; set; } = default!;
    [FromTemplate] public bool Tiled { get; set; } = default!;
    [FromTemplate] public float Fill { get; set; } = default!;
    [FromTemplate] public FillFrom FillFrom { get; set; } = default!;
}
