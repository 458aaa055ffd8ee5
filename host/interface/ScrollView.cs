using System.Numerics;

namespace Zorlane.Host;

/// <summary>
/// Shows a part of a content that is too high, scrolled by wheel, finger or code. What lies outside is neither drawn nor gets
/// pointer events.
/// </summary>
public sealed class ScrollView : Widget
{
    [FromTemplate] public Rectangle? Content { get; set; }

    /// <summary>1 shows the content's top, 0 its bottom.</summary>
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

    /// <summary>Moves the content up by a distance in world units.</summary>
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
