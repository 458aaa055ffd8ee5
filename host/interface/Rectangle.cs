using System.Numerics;

namespace Zorlane.Host;

/// <summary>
/// A transform with an extent that can follow its parent's. A parent that isn't a rectangle counts as a point. There is no layout
/// pass: every position is calculated when it is read.
/// </summary>
public sealed class Rectangle : Transform
{
    private float _depth;

    /// <summary>The anchors of the corners, as fractions of the parent's extent.</summary>
    [FromTemplate] public Vector2 AnchorLow { get; set => Change(ref field, value); } = new(0.5f);

    [FromTemplate] public Vector2 AnchorHigh { get; set => Change(ref field, value); } = new(0.5f);

    /// <summary>The point by which the rectangle is placed, rotated and scaled, as a fraction of its own extent.</summary>
    [FromTemplate] public Vector2 Pivot { get; set => Change(ref field, value); } = new(0.5f);

    /// <summary>
    /// The pivot's position relative to the anchors. Between different anchors it counts from the point that divides their
    /// distance like the pivot divides the extent.
    /// </summary>
    [FromTemplate] public Vector2 Offset { get; set => Change(ref field, value); }

    /// <summary>The extent minus the distance between the anchors.</summary>
    [FromTemplate] public Vector2 Size { get; set => Change(ref field, value); }

    /// <summary>The lower left corner relative to <see cref="AnchorLow"/>. The setter leaves the upper right corner where it is.</summary>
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

    /// <summary>The whole size in local space.</summary>
    internal Vector2 Extent => Size + (Parent is Rectangle parent ? parent.Extent * (AnchorHigh - AnchorLow) : Vector2.Zero);

    /// <summary>The middle relative to the pivot.</summary>
    internal Vector2 Middle => (new Vector2(0.5f) - Pivot) * Extent;

    private Vector2 Anchor => Parent is Rectangle parent ? (AnchorLow + (AnchorHigh - AnchorLow) * Pivot - parent.Pivot) * parent.Extent : Vector2.Zero;

    /// <summary>Returns the corners in world space: lower left, upper left, upper right, lower right.</summary>
    public void GetCorners(Span<Vector3> corners)
    {
        Vector2 extent = Extent, low = -Pivot * extent, high = low + extent;
        corners[0] = ToWorld(new Vector3(low, 0));
        corners[1] = ToWorld(new Vector3(low.X, high.Y, 0));
        corners[2] = ToWorld(new Vector3(high, 0));
        corners[3] = ToWorld(new Vector3(high.X, low.Y, 0));
    }

    /// <summary>Returns true if a point in local space lies in the rectangle.</summary>
    public bool Holds(Vector2 point)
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
