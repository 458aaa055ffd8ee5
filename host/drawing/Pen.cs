using System.Numerics;

namespace Zorlane.Host;

/// <summary>Converts the shapes of a drawable into quads of the draw list: positions to pixels, colours to vertex colours.</summary>
internal sealed class Pen(DrawList list)
{
    private Pane _pane;
    private Matrix3x2 _toPixels;
    private Material _material = Material.ForSprites;
    private Color _rest;
    private Color _color;
    private bool _covers;

    /// <summary>Begins a drawable. Positions are in its local space from now on.</summary>
    public void Begin(Drawable drawable, in Pane pane, float groupAlpha)
    {
        var material = drawable.CurrentMaterial;
        _pane = pane;
        _toPixels = Flatten(drawable.Transform.World) * pane.ToPixels;
        _rest = material.Color with { A = material.Color.A * groupAlpha };
        Dye(drawable.Color);

        // Added light only differs from a sprite in its vertices, so both fit into one draw call.
        _covers = material.Shader != "Add";
        _material = material.Shader is "Add" or "Sprite" ? Material.ForSprites : material;
    }

    /// <summary>Replaces the drawable's colour for the quads that follow.</summary>
    public void Dye(Color color) => _color = Ink.Mix(color, _rest);

    /// <summary>Positions are in world space from now on.</summary>
    public void MoveToWorld() => _toPixels = _pane.ToPixels;

    /// <summary>Draws a whole sprite around a point, rotated by an angle in degrees.</summary>
    public void Draw(Sprite sprite, Vector2 centre, Vector2 size, float angle, Color color)
    {
        var (sin, cos) = MathF.SinCos(angle * (MathF.PI / 180));
        Vector2 right = new(cos * size.X, sin * size.X), up = new(-sin * size.Y, cos * size.Y);
        var trimmed = sprite.Trimmed;
        Vector2 left = right * (trimmed.X - 0.5f), bottom = up * (trimmed.Y - 0.5f);
        Vector2 farRight = right * (0.5f - trimmed.Z), top = up * (0.5f - trimmed.W);
        Quad(sprite.Texture, centre + left + bottom, centre + left + top, centre + farRight + top, centre + farRight + bottom,
            sprite.UpperLeft, sprite.LowerRight, color);
    }

    /// <summary>Draws an upright rectangle.</summary>
    public void Quad(Texture texture, Vector2 low, Vector2 high, Vector2 upperLeft, Vector2 lowerRight) =>
        Quad(texture, low, new Vector2(low.X, high.Y), high, new Vector2(high.X, low.Y), upperLeft, lowerRight);

    public void Quad(Texture texture, Vector2 a, Vector2 b, Vector2 c, Vector2 d, Vector2 upperLeft, Vector2 lowerRight) =>
        Quad(texture, a, b, c, d, upperLeft, lowerRight, Color.White);

    /// <summary>The corners are lower left, upper left, upper right, lower right.</summary>
    public void Quad(Texture texture, Vector2 a, Vector2 b, Vector2 c, Vector2 d, Vector2 upperLeft, Vector2 lowerRight, Color color) =>
        Quad(texture, a, b, c, d, new Vector2(upperLeft.X, lowerRight.Y), upperLeft, new Vector2(lowerRight.X, upperLeft.Y), lowerRight, color);

    /// <summary>Draws any four corners, each with its texture coordinates.</summary>
    public void Quad(Texture texture, Vector2 a, Vector2 b, Vector2 c, Vector2 d, Vector2 textureA, Vector2 textureB, Vector2 textureC, Vector2 textureD, Color color)
    {
        uint ink = Ink.Of(Ink.Mix(_color, color), _covers);
        Span<Vertex> corners = stackalloc Vertex[Pane.MostCorners];
        corners[0] = new Vertex(Vector2.Transform(a, _toPixels), textureA, ink);
        corners[1] = new Vertex(Vector2.Transform(b, _toPixels), textureB, ink);
        corners[2] = new Vertex(Vector2.Transform(c, _toPixels), textureC, ink);
        corners[3] = new Vertex(Vector2.Transform(d, _toPixels), textureD, ink);
        int count = 4;
        if (!(_pane.Holds(corners[0].Pixels) && _pane.Holds(corners[1].Pixels) && _pane.Holds(corners[2].Pixels) && _pane.Holds(corners[3].Pixels)))
            count = _pane.Cut(corners, count);

        // Every two further corners make another quad. If one is left over, the last corner is used twice.
        for (int i = 1; i + 1 < count; i += 2)
            list.Add(_material, texture, corners[0], corners[i], corners[i + 1], corners[Math.Min(i + 2, count - 1)]);
    }

    /// <summary>Drops the depth, which is never visible since cameras look straight along z.</summary>
    public static Matrix3x2 Flatten(in Matrix4x4 world) => new(world.M11, world.M12, world.M21, world.M22, world.M41, world.M42);
}
