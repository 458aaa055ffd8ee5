namespace Zorlane.Host;

/// <summary>The action of a track during a period of time.</summary>
public sealed class TimelineClip
{
    [FromTemplate] public double Start { get; set; }

    /// <summary>In seconds. If it isn't set, the clip lasts as long as its asset.</summary>
    [FromTemplate]
    public double Duration
    {
        get => field > 0.0 ? field : (Asset?.Duration ?? 0.0) / Speed;
        set;
    }

    public double End => Start + Duration;

    /// <summary>The time in seconds until it has its full weight.</summary>
    [FromTemplate] public double EaseIn { get; set; }

    /// <summary>The time in seconds over which it loses its weight at the end.</summary>
    [FromTemplate] public double EaseOut { get; set; }

    [FromTemplate] public double Speed { get; set; } = 1.0;

    [FromTemplate] public PlayableAsset Asset { get; set; } = null!;

    /// <summary>Returns 0 outside, 1 inside, and less at eased ends.</summary>
    internal float GetWeight(double time)
    {
        double weight = 1.0;
        if (EaseIn > 0.0)
            weight = Math.Min(weight, (time - Start) / EaseIn);
        if (EaseOut > 0.0)
            weight = Math.Min(weight, (End - time) / EaseOut);
        return (float)Math.Clamp(weight, 0.0, 1.0);
    }
}
