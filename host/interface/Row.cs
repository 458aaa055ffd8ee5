using System.Numerics;

namespace Zorlane.Host;

/// <summary>Places the active children one step apart, centred, or closer together if the <see cref="Rectangle"/> is too short for them.</summary>
public sealed class Row : Component
{
    [FromTemplate] public Vector2 Step { get; set; }

    /// <summary>Places the children now. This also happens automatically before each frame is drawn.</summary>
    public void Arrange()
    {
        int count = 0;
        foreach (var child in Transform.ChildList)
        {
            if (child.Object.Active)
                count++;
        }

        var step = Step;
        var place = Vector2.Zero;
        if (Transform is Rectangle rectangle)
        {
            place = rectangle.Middle;
            step *= Shorten(rectangle.Extent / MathF.Max(count, 1));
        }
        place += step * ((1 - count) / 2f);
        foreach (var child in Transform.ChildList)
        {
            if (!child.Object.Active)
                continue;
            child.LocalPosition = new Vector3(place, child.LocalPosition.Z);
            place += step;
        }
    }

    /// <summary>Returns the share of the step that fits into the room for one child. A rectangle without an extent is no limit.</summary>
    private float Shorten(Vector2 room)
    {
        var length = Vector2.Abs(Step);
        float x = room.X > 0f && length.X > room.X ? room.X / length.X : 1f;
        float y = room.Y > 0f && length.Y > room.Y ? room.Y / length.Y : 1f;
        return MathF.Min(x, y);
    }

    internal override void Join() => Host.Layout.Rows.Add(this);

    internal override void Leave() => Host.Layout.Rows.Remove(this);
}
