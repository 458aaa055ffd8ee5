namespace Zorlane.Host;

public sealed class Clock
{
    public int Frame { get; } = default!;
    public float Now { get; } = default!;
    public float Delta { get; } = default!;
    public float UnscaledDelta { get; } = default!;
    public float FixedNow { get; } = default!;
    public float FixedDelta { get; } = default!;
    public float UnscaledFixedDelta { get; } = default!;
    public float TimeScale { get; set; } = default!;
    public TimeProvider Calendar { get; } = default!;
}
