namespace Zorlane.Host;

/// <summary>A part of a track: an asset played from one time to another.</summary>
public sealed class TimelineClip
{
    [FromTemplate] public double Start { get; set; }

    /// <summary>In seconds. 0 means the duration of the asset.</summary>
    [FromTemplate]
    public double Duration
    {
        get => field > 0.0 ? field : (Asset?.Duration ?? 0.0) / Speed;
        set;
    }

    public double End => Start + Duration;

    /// <summary>Seconds from the start until the clip has its full weight.</summary>
    [FromTemplate] public double EaseIn { get; set; }

    /// <summary>Seconds before the end in which the weight falls to 0.</summary>
    [FromTemplate] public double EaseOut { get; set; }

    [FromTemplate] public double Speed { get; set; } = 1.0;

    [FromTemplate] public PlayableAsset Asset { get; set; } = null!;

    /// <summary>Returns 0 outside the clip, 1 inside, and less while it eases in or out.</summary>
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
