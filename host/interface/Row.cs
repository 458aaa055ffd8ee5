using System.Numerics;

namespace Zorlane.Host;

/// <summary>Puts its active children one step apart, centred.</summary>
public sealed class Row : Component
{
    [FromTemplate] public Vector2 Step { get; set; }

    /// <summary>Happens by itself before drawing; by hand for whoever needs the places earlier.</summary>
    public void Arrange()
    {
        int count = 0;
        foreach (var child in Transform.ChildList)
        {
            if (child.Object.Active)
                count++;
        }

        var place = Step * ((1 - count) / 2f) + ((Transform as Rectangle)?.Middle ?? Vector2.Zero);
        foreach (var child in Transform.ChildList)
        {
            if (!child.Object.Active)
                continue;
            child.LocalPosition = new Vector3(place, child.LocalPosition.Z);
            place += Step;
        }
    }

    internal override void Join() => Host.Layout.Rows.Add(this);

    internal override void Leave() => Host.Layout.Rows.Remove(this);
}
