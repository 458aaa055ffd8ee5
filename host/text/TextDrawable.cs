using System.Numerics;

namespace Zorlane.Host;

/// <summary>A text that wraps at the width of its <see cref="Rectangle"/>. On a plain transform it is centred without wrapping.</summary>
public abstract class TextDrawable : Drawable
{
    private readonly TextLayout _layout = new();

    [FromTemplate] public string Text { get; set; } = "";

    [FromTemplate] public Font? Font { get; set; }

    /// <summary>The font's size in local space.</summary>
    [FromTemplate] public float Size { get; set; } = 0.34f;

    /// <summary>Whether a text that is wider than its <see cref="Rectangle"/> gets smaller instead of wrapping. For numbers of any length.</summary>
    [FromTemplate] public bool Shrinks { get; set; }

    /// <summary>From 0, 0 (lower left) to 1, 1 (upper right).</summary>
    [FromTemplate] public Vector2 Align { get; set; } = new(0.5f);

    private protected override Material Standard => Material.ForText;

    private protected virtual bool IsRich => false;

    internal override void Draw(Pen pen)
    {
        if (string.IsNullOrEmpty(Text) || !(Size > 0) || (Font ?? Host.Screen.UsualFont) is not { } font)
            return;
        var rectangle = Transform as Rectangle;
        var box = rectangle?.Extent ?? Vector2.Zero;
        _layout.Make(Text, font, Size, box, Align, IsRich, Shrinks);

        var corner = rectangle is null ? Vector2.Zero : -rectangle.Pivot * box;
        var material = CurrentMaterial;
        var shadow = material["Shadow"];
        if (shadow.X != 0 || shadow.Y != 0)
        {
            var color = material["ShadowColor"];
            pen.Dye(new Color(color.X, color.Y, color.Z, color.W * Alpha));
            Draw(pen, corner + new Vector2(shadow.X, shadow.Y) * Size, isShadow: true);
        }
        Draw(pen, corner, isShadow: false);
    }

    private void Draw(Pen pen, Vector2 corner, bool isShadow)
    {
        Color? dyed = null;
        if (!isShadow)
            pen.Dye(Color);
        foreach (ref readonly var letter in _layout.Letters)
        {
            if (letter.Low == letter.High)
                continue;
            if (!isShadow && letter.Color != dyed)
            {
                dyed = letter.Color;
                pen.Dye(dyed is { } own ? own with { A = own.A * Alpha } : Color);
            }
            Vector2 low = corner + letter.Low, high = corner + letter.High;
            pen.Quad(letter.Font.Page, new Vector2(low.X + letter.Slant.X, low.Y), new Vector2(low.X + letter.Slant.Y, high.Y),
                new Vector2(high.X + letter.Slant.Y, high.Y), new Vector2(high.X + letter.Slant.X, low.Y),
                letter.UpperLeft, letter.LowerRight);
        }
    }
}
