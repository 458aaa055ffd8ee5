using System.Numerics;

namespace Zorlane.Host;

/// <summary>Draws a sprite, in the world or in the interface. Without a sprite it draws a plain area, if it has a size.</summary>
public sealed class Picture : Drawable
{
    [FromTemplate] public Sprite? Sprite { get; set; }

    /// <summary>The size in local space. Null means the size of the <see cref="Rectangle"/> on this object, or else that of the sprite.</summary>
    [FromTemplate] public Vector2? Size { get; set; }

    /// <summary>The share of the picture that is visible, 0 to 1.</summary>
    [FromTemplate] public float Fill { get; set; } = 1;

    [FromTemplate] public FillFrom FillFrom { get; set; }

    internal override void Draw(Pen pen)
    {
        if (!(Fill > 0))
            return;
        var sprite = Sprite ?? CurrentMaterial.Sprite;
        var rectangle = Transform as Rectangle;
        var size = Size ?? rectangle?.Extent ?? sprite?.Size ?? Vector2.Zero;
        var low = rectangle is null ? size / -2 : rectangle.Middle - size / 2;
        var area = new Area(low, low + size);
        var visible = FillFrom switch
        {
            FillFrom.Left => area with { High = new Vector2(low.X + size.X * MathF.Min(Fill, 1), area.High.Y) },
            FillFrom.Ring => area,
        };

        if (sprite is null)
        {
            var offset = CurrentMaterial.TextureOffset;
            Cut(pen, CurrentMaterial.Texture ?? Texture.White, visible, area, offset, offset + Vector2.One);
        }
        else if (FillFrom == FillFrom.Ring && Fill < 1)
            DrawRing(pen, sprite, Trim(sprite, area));
        else if (sprite.Cut != Vector4.Zero)
            DrawSlices(pen, sprite, visible, area);
        else
            Cut(pen, sprite.Texture, visible, Trim(sprite, area), sprite.UpperLeft, sprite.LowerRight);
    }

    /// <summary>Returns the area without the sprite's transparent margins, which aren't on the atlas page.</summary>
    private static Area Trim(Sprite sprite, Area area)
    {
        var trimmed = sprite.Trimmed;
        var size = area.High - area.Low;
        return new Area(area.Low + size * new Vector2(trimmed.X, trimmed.Y), area.High - size * new Vector2(trimmed.Z, trimmed.W));
    }

    /// <summary>Draws the visible section of a part that a piece of the texture fills.</summary>
    private static void Cut(Pen pen, Texture texture, Area visible, Area part, Vector2 upperLeft, Vector2 lowerRight)
    {
        var low = Vector2.Max(visible.Low, part.Low);
        var high = Vector2.Min(visible.High, part.High);
        if (!(low.X < high.X && low.Y < high.Y))
            return;
        var perUnit = (lowerRight - upperLeft) / (part.High - part.Low);
        pen.Quad(texture, low, high,
            upperLeft + new Vector2(low.X - part.Low.X, part.High.Y - high.Y) * perUnit,
            lowerRight - new Vector2(part.High.X - high.X, low.Y - part.Low.Y) * perUnit);
    }

    /// <summary>Draws nine parts: the corners keep their size, the edges stretch in one direction, the middle in both.</summary>
    private static void DrawSlices(Pen pen, Sprite sprite, Area visible, Area area)
    {
        var size = area.High - area.Low;
        Vector4 borders = sprite.Borders, cut = sprite.Cut;
        float narrow = MathF.Min(1, MathF.Min(size.X / MathF.Max(borders.X + borders.Z, 1e-6f), size.Y / MathF.Max(borders.Y + borders.W, 1e-6f)));
        borders *= narrow;

        // Rows from the top, in the direction of the texture coordinates.
        Span<float> columns = [area.Low.X, area.Low.X + borders.X, area.High.X - borders.Z, area.High.X];
        Span<float> rows = [area.High.Y, area.High.Y - borders.W, area.Low.Y + borders.Y, area.Low.Y];
        Vector2 upperLeft = sprite.UpperLeft, lowerRight = sprite.LowerRight;
        Span<float> u = [upperLeft.X, upperLeft.X + cut.X, lowerRight.X - cut.Z, lowerRight.X];
        Span<float> v = [upperLeft.Y, upperLeft.Y + cut.W, lowerRight.Y - cut.Y, lowerRight.Y];
        for (int row = 0; row < 3; row++)
        {
            for (int column = 0; column < 3; column++)
            {
                var part = new Area(new Vector2(columns[column], rows[row + 1]), new Vector2(columns[column + 1], rows[row]));
                Cut(pen, sprite.Texture, visible, part, new Vector2(u[column], v[row]), new Vector2(u[column + 1], v[row + 1]));
            }
        }
    }

    /// <summary>Draws a sector of the picture, like a slice of a cake, clockwise from the top.</summary>
    private void DrawRing(Pen pen, Sprite sprite, Area area)
    {
        Vector2 middle = (area.Low + area.High) / 2, half = (area.High - area.Low) / 2;
        if (!(half.X > 0 && half.Y > 0))
            return;

        // Points on the edge: at the start, at each corner passed and at the end. Every two steps make a quad.
        float corner = MathF.Atan2(half.X, half.Y), end = MathF.Tau * Fill;
        Span<float> angles = [0, corner, MathF.PI - corner, MathF.PI + corner, MathF.Tau - corner, MathF.Tau];
        Span<Vector2> edge = stackalloc Vector2[8];
        int count = 0;
        foreach (float angle in angles)
        {
            edge[count++] = OnEdge(MathF.Min(angle, end));
            if (angle >= end)
                break;
        }
        if (count % 2 == 0)
            edge[count] = edge[count++ - 1];
        for (int i = 0; i + 2 < count; i += 2)
        {
            pen.Quad(sprite.Texture, middle, edge[i], edge[i + 1], edge[i + 2], TexturePoint(middle), TexturePoint(edge[i]), TexturePoint(edge[i + 1]),
                TexturePoint(edge[i + 2]), Color.White);
        }

        Vector2 OnEdge(float angle)
        {
            var (sin, cos) = MathF.SinCos(angle);
            float reach = MathF.Min(half.X / MathF.Max(MathF.Abs(sin), 1e-6f), half.Y / MathF.Max(MathF.Abs(cos), 1e-6f));
            return middle + new Vector2(sin, cos) * reach;
        }

        Vector2 TexturePoint(Vector2 place) => sprite.UpperLeft
            + new Vector2(place.X - area.Low.X, area.High.Y - place.Y) / (area.High - area.Low) * (sprite.LowerRight - sprite.UpperLeft);
    }

    private readonly record struct Area(Vector2 Low, Vector2 High);
}
