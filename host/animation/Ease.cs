namespace Zorlane.Host;

/// <summary>The easing from one value to the next, as the slopes of a cubic at both ends; 1 is the slope of a straight line.</summary>
internal readonly record struct Ease(float SlopeOut, float SlopeIn)
{
    public static readonly Ease Smooth = new(0f, 0f);
    public static readonly Ease Straight = new(1f, 1f);
    public static readonly Ease In = new(0f, 2f);
    public static readonly Ease Out = new(2f, 0f);

    /// <summary>Overshoots by a tenth and comes back.</summary>
    public static readonly Ease Over = new(4.7f, 0f);

    /// <summary>Keeps the old value until the end, then jumps.</summary>
    public static readonly Ease Step = new(float.PositiveInfinity, 0f);

    public const string Names = "smooth, straight, in, out, over, step";

    public static Ease? Named(string name) => name switch
    {
        "smooth" => Smooth,
        "straight" => Straight,
        "in" => In,
        "out" => Out,
        "over" => Over,
        "step" => Step,
        _ => null,
    };

    /// <summary>Returns the share of the new value at x, both from 0 to 1.</summary>
    public float At(float x)
    {
        if (x >= 1f)
            return 1f;
        return float.IsFinite(SlopeOut) ? Cubic.Share(x) + Cubic.Start(x) * SlopeOut + Cubic.End(x) * SlopeIn : 0f;
    }
}
