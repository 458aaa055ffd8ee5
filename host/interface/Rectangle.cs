using System.Numerics;

namespace Zorlane.Host;

/// <summary>
/// A transform with an extent that follows its parent's. What isn't a rectangle counts as a point. Nothing has to be
/// laid out: every place is worked out when somebody asks for it.
/// </summary>
public sealed class Rectangle : Transform
{
    private float _depth;

    /// <summary>Where its own corners hang, as fractions of the parent's extent.</summary>
    [FromTemplate] public Vector2 AnchorLow { get; set => Change(ref field, value); } = new(0.5f);

    [FromTemplate] public Vector2 AnchorHigh { get; set => Change(ref field, value); } = new(0.5f);

    /// <summary>The point that it is placed, turned and scaled by, as a fraction of its own extent.</summary>
    [FromTemplate] public Vector2 Pivot { get; set => Change(ref field, value); } = new(0.5f);

    /// <summary>From the anchors to the pivot. Between anchors that lie apart the pivot has the same share of the way as in its own extent.</summary>
    [FromTemplate] public Vector2 Offset { get; set => Change(ref field, value); }

    /// <summary>What it has over the distance of its anchors.</summary>
    [FromTemplate] public Vector2 Size { get; set => Change(ref field, value); }

    /// <summary>Its lower left corner, seen from <see cref="AnchorLow"/>. Setting it leaves the upper right one.</summary>
    public Vector2 LowerLeft
    {
        get => Offset - Size * Pivot;
        set
        {
            var change = value - LowerLeft;
            Size -= change;
            Offset += change * (Vector2.One - Pivot);
        }
    }

    public override Vector3 LocalPosition
    {
        get => new(Anchor + Offset, _depth);
        set
        {
            Change(ref _depth, value.Z);
            Offset = new Vector2(value.X, value.Y) - Anchor;
        }
    }

    internal override Vector3 At
    {
        get => new(Offset, _depth);
        set
        {
            Change(ref _depth, value.Z);
            Offset = new Vector2(value.X, value.Y);
        }
    }

    /// <summary>How large it is, in its own space.</summary>
    internal Vector2 Extent => Size + (Parent is Rectangle parent ? parent.Extent * (AnchorHigh - AnchorLow) : Vector2.Zero);

    /// <summary>Its middle, seen from the pivot.</summary>
    internal Vector2 Middle => (new Vector2(0.5f) - Pivot) * Extent;

    private Vector2 Anchor => Parent is Rectangle parent ? (AnchorLow + (AnchorHigh - AnchorLow) * Pivot - parent.Pivot) * parent.Extent : Vector2.Zero;

    /// <summary>In the world: lower left, upper left, upper right, lower right.</summary>
    public void GetCorners(Span<Vector3> corners)
    {
        Vector2 extent = Extent, low = -Pivot * extent, high = low + extent;
        corners[0] = ToWorld(new Vector3(low, 0));
        corners[1] = ToWorld(new Vector3(low.X, high.Y, 0));
        corners[2] = ToWorld(new Vector3(high, 0));
        corners[3] = ToWorld(new Vector3(high.X, low.Y, 0));
    }

    /// <summary>Whether a point of its own space lies in it.</summary>
    internal bool Holds(Vector2 point)
    {
        Vector2 extent = Extent, fromCorner = point + Pivot * extent;
        return fromCorner.X >= 0 && fromCorner.Y >= 0 && fromCorner.X < extent.X && fromCorner.Y < extent.Y;
    }

    private void Change<T>(ref T field, T value) where T : IEquatable<T>
    {
        if (field.Equals(value))
            return;
        field = value;
        Invalidate();
    }
}
