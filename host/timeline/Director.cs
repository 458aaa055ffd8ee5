namespace Zorlane.Host;

public sealed class Director : Component
{
    [FromTemplate] public Timeline? Timeline { get; set; } = default!;
    [FromTemplate] public WrapMode Wrap { get; set; } = default!;
    [FromTemplate] public TimeMode Mode { get; set; } = default!;
    [FromTemplate] public bool PlaysOnWake { get; set; } = default!;
    public double Time { get; set; } = default!;
    public double Duration { get; } = default!;
    public PlayState State { get; } = default!;
    public void Play() => throw null!;
    public void Pause() => throw null!;
    public void Stop() => throw null!;
    public void Evaluate() => throw null!;
    public HostObject? GetBound(Track track) => throw null!;
    public void Bind(Track track, HostObject? target) => throw null!;
}
