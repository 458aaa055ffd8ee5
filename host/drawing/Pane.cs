using System.Numerics;

namespace Zorlane.Host;

/// <summary>
/// The transformation of a part of the world to pixels, and the pixels that it may cover: all, or those within the surrounding
/// scroll views.
/// </summary>
internal readonly record struct Pane(Matrix3x2 ToPixels, Vector2 Low, Vector2 High)
{
    /// <summary>A quad that is clipped at all four corners has eight.</summary>
    public const int MostCorners = 8;

    public Pane(Matrix3x2 toPixels) : this(toPixels, new Vector2(float.NegativeInfinity), new Vector2(float.PositiveInfinity))
    {
    }

    public bool Holds(Vector2 pixels) => pixels.X >= Low.X && pixels.Y >= Low.Y && pixels.X < High.X && pixels.Y < High.Y;

    /// <summary>Returns the pane clipped to a rectangle, or to its bounds if it is rotated.</summary>
    public Pane Behind(Rectangle frame)
    {
        Span<Vector3> corners = stackalloc Vector3[4];
        frame.GetCorners(corners);
        Vector2 low = new(float.PositiveInfinity), high = new(float.NegativeInfinity);
        foreach (var corner in corners)
        {
            var pixels = Vector2.Transform(new Vector2(corner.X, corner.Y), ToPixels);
            (low, high) = (Vector2.Min(low, pixels), Vector2.Max(high, pixels));
        }
        return this with { Low = Vector2.Max(Low, low), High = Vector2.Min(High, high) };
    }

    /// <summary>Returns the pane clipped to a part of the world.</summary>
    public Pane Within(Rect window) => this with
    {
        Low = Vector2.Max(Low, Vector2.Transform(new Vector2(window.X, window.Y), ToPixels)),
        High = Vector2.Min(High, Vector2.Transform(new Vector2(window.X + window.Width, window.Y + window.Height), ToPixels)),
    };

    /// <summary>Clips a polygon to the pane, one side after the other, and returns the number of corners left.</summary>
    public int Cut(Span<Vertex> corners, int count)
    {
        count = Cut(corners, count, Vector2.UnitX, Low.X);
        count = Cut(corners, count, Vector2.UnitY, Low.Y);
        count = Cut(corners, count, -Vector2.UnitX, -High.X);
        return Cut(corners, count, -Vector2.UnitY, -High.Y);
    }

    private static int Cut(Span<Vertex> corners, int count, Vector2 inwards, float edge)
    {
        Span<Vertex> all = stackalloc Vertex[MostCorners];
        corners[..count].CopyTo(all);
        int left = 0;
        for (int i = 0; i < count; i++)
        {
            Vertex here = all[i], next = all[(i + 1) % count];
            float before = Vector2.Dot(here.Pixels, inwards) - edge, after = Vector2.Dot(next.Pixels, inwards) - edge;
            if (before >= 0)
                corners[left++] = here;
            if (before >= 0 != after >= 0)
            {
                float share = before / (before - after);
                corners[left++] = here with { Pixels = Vector2.Lerp(here.Pixels, next.Pixels, share), Texture = Vector2.Lerp(here.Texture, next.Texture, share) };
            }
        }
        return left;
    }
}
