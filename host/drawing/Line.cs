using System.Numerics;

namespace Zorlane.Host;

/// <summary>
/// A straight band between two points, given relative to the object's position along the world's axes. The material's texture is
/// repeated along the line.
/// </summary>
public sealed class Line : Drawable
{
    public Vector3 Start { get; set; }

    public Vector3 End { get; set; }

    [FromTemplate] public float StartWidth { get; set; } = 1;

    [FromTemplate] public float EndWidth { get; set; } = 1;

    internal override void Draw(Pen pen)
    {
        var own = Transform.Position;
        var start = new Vector2(own.X + Start.X, own.Y + Start.Y);
        var end = new Vector2(own.X + End.X, own.Y + End.Y);
        float length = Vector2.Distance(start, end);
        if (length < 1e-5f)
            return;

        var along = (end - start) / length;
        var side = new Vector2(-along.Y, along.X) / 2;
        var material = CurrentMaterial;
        pen.MoveToWorld();
        if (material.Sprite is { } sprite)
            DrawTiles(pen, sprite, start, along, side, length, material.TextureOffset.X);
        else if (material.Texture is { } texture)
        {
            float repeats = length / (texture.Width * MathF.Max(StartWidth, 1e-3f) / texture.Height);
            var from = material.TextureOffset;
            pen.Quad(texture, start - side * StartWidth, start + side * StartWidth, end + side * EndWidth, end - side * EndWidth, from, from + new Vector2(repeats, 1));
        }
        else
            pen.Quad(Texture.White, start - side * StartWidth, start + side * StartWidth, end + side * EndWidth, end - side * EndWidth, Vector2.Zero, Vector2.One);
    }

    /// <summary>
    /// A sprite is only a part of its texture and can't be repeated by the graphics card, so each repetition is a quad. The first
    /// and the last may be cut.
    /// </summary>
    private void DrawTiles(Pen pen, Sprite sprite, Vector2 start, Vector2 along, Vector2 side, float length, float offset)
    {
        const int most = 512;
        float tile = MathF.Max(sprite.Size.X * StartWidth / sprite.Size.Y, length / most);
        var texturePoints = sprite.LowerRight - sprite.UpperLeft;
        for (float at = (offset - MathF.Floor(offset) - 1) * tile; at < length; at += tile)
        {
            float from = MathF.Max(at, 0), to = MathF.Min(at + tile, length);
            if (to <= from)
                continue;
            var here = side * float.Lerp(StartWidth, EndWidth, from / length);
            var there = side * float.Lerp(StartWidth, EndWidth, to / length);
            pen.Quad(sprite.Texture, start + along * from - here, start + along * from + here, start + along * to + there, start + along * to - there,
                sprite.UpperLeft + new Vector2((from - at) / tile * texturePoints.X, 0),
                sprite.UpperLeft + new Vector2((to - at) / tile * texturePoints.X, texturePoints.Y));
        }
    }
}
