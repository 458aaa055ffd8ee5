namespace Zorlane.Host;

/// <summary>The time of the current frame. All values stay the same while the frame is played.</summary>
public sealed class Clock
{
    /// <summary>In seconds. A longer frame counts as this long, so that a stall doesn't make the game jump.</summary>
    private const double LongestFrame = 1 / 3.0;
    private const double FixedStep = 1 / 120.0;
    private const int MostFixedSteps = 40;

    /// <summary>Sums of fractions of a power of two are exact, so a move takes the same number of frames after months.</summary>
    private const double TicksPerSecond = 1 << 30;

    private double _unstepped;
    private int _fixedSteps;

    internal Clock(TimeProvider calendar) => Calendar = calendar;

    public int Frame { get; private set; }

    /// <summary>The game time at the start of the frame.</summary>
    public double Now { get; internal set; }

    public float Delta { get; private set; }

    public float UnscaledDelta { get; private set; }

    public double FixedNow { get; internal set; }

    public float FixedDelta => (float)FixedStep;

    /// <summary>Real seconds per fixed step; <see cref="FixedDelta"/> is game time.</summary>
    public float UnscaledFixedDelta => TimeScale > 0 ? (float)(FixedStep / TimeScale) : 0;

    /// <summary>Game seconds per real second. 0 stops game time and fixed steps; frames go on.</summary>
    public float TimeScale { get; set => field = float.IsFinite(value) ? MathF.Max(0, value) : field; } = 1;

    /// <summary>The source of dates, the time zone and timers.</summary>
    public TimeProvider Calendar { get; }

    internal void BeginFrame(double seconds)
    {
        seconds = seconds > 0 ? Math.Min(seconds, LongestFrame) : 0;
        double scaled = Math.Min(seconds * TimeScale, LongestFrame);
        Frame++;
        UnscaledDelta = (float)seconds;
        Delta = (float)scaled;
        Now += Math.Round(scaled * TicksPerSecond) / TicksPerSecond;
        _unstepped += scaled;
        _fixedSteps = 0;
    }

    /// <summary>Starts the next fixed step of this frame, if one is due. Returns whether it did.</summary>
    internal bool BeginFixedStep()
    {
        // The tolerance ensures two steps in each frame of a sixtieth, despite rounding.
        if (_unstepped < FixedStep - 1e-9 || TimeScale == 0)
            return false;
        if (_fixedSteps == MostFixedSteps)
        {
            _unstepped = 0;
            return false;
        }
        _unstepped -= FixedStep;
        FixedNow += FixedStep;
        _fixedSteps++;
        return true;
    }
}
