using System.Numerics;

namespace Zorlane.Host;

/// <summary>
/// Shows a part of content that is too high, and scrolls by wheel, finger and code. Content outside can be neither seen nor
/// touched.
/// </summary>
public sealed class ScrollView : Widget
{
    [FromTemplate] public Rectangle? Content { get; set; }

    /// <summary>The scroll position: 1 shows the top of the content, 0 its bottom.</summary>
    public float Scrolled
    {
        get;
        set
        {
            field = Math.Clamp(value, 0, 1);
            Place();
        }
    } = 1;

    private float Hidden => Content.IsAlive() && Transform is Rectangle own ? MathF.Max(0, Content.Extent.Y - own.Extent.Y) : 0;

    /// <summary>Moves the content up by this number of units.</summary>
    internal void Move(float units)
    {
        if (Hidden > 0)
            Scrolled -= units / Hidden;
    }

    internal override void Refresh()
    {
        base.Refresh();
        Place();
    }

    private void Place()
    {
        if (!IsAwake || !Content.IsAlive() || Transform is not Rectangle own)
            return;
        float top = (1 - own.Pivot.Y) * own.Extent.Y + (1 - Scrolled) * Hidden;
        var place = Content.LocalPosition;
        Content.LocalPosition = new Vector3(place.X, top - (1 - Content.Pivot.Y) * Content.Extent.Y, place.Z);
    }
}
