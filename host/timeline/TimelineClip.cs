namespace Zorlane.Host;

/// <summary>What a track does from one time to another.</summary>
public sealed class TimelineClip
{
    [FromTemplate] public double Start { get; set; }

    /// <summary>Seconds; without any it takes as long as what it plays.</summary>
    [FromTemplate]
    public double Duration
    {
        get => field > 0.0 ? field : (Asset?.Duration ?? 0.0) / Speed;
        set;
    }

    public double End => Start + Duration;

    /// <summary>Seconds until it has its full weight.</summary>
    [FromTemplate] public double EaseIn { get; set; }

    /// <summary>Seconds in which it loses its weight at the end.</summary>
    [FromTemplate] public double EaseOut { get; set; }

    [FromTemplate] public double Speed { get; set; } = 1.0;

    [FromTemplate] public PlayableAsset Asset { get; set; } = null!;

    /// <summary>0 outside, 1 inside, less at the ends that are eased.</summary>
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
