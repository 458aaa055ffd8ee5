namespace Zorlane.Host;

/// <summary>
/// Measures game time from a moment that isn't long ago. Use it for times that are kept in a <c>float</c>, where
/// <see cref="Clock.Now"/> would be too coarse once the game has been open for days.
/// </summary>
public readonly struct Lap
{
    private readonly double _start;

    private Lap(double start) => _start = start;

    /// <summary>Game seconds since the start. A lap that was never started counts from the start of the game.</summary>
    public float Now => (float)(GameHost.Current.Clock.Now - _start);

    public static Lap Start() => new(GameHost.Current.Clock.Now);
}
