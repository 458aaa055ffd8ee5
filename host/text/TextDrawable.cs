using System.Numerics;

namespace Zorlane.Host;

public abstract class TextDrawable : Drawable
{
    [FromTemplate] public string Text { get; set; } = default!;
    [FromTemplate] public Font? Font { get; set; } = default!;
    [FromTemplate] public float Size { get; set; } = default!;
    [FromTemplate] public Vector2 Align { get; set; } = default!;
}
