namespace Zorlane.Host;

public sealed class Voice : Component
{
    [FromTemplate] public Sound? Sound { get; set; } = default!;
    [FromTemplate] public float Volume { get; set; } = default!;
    [FromTemplate] public float Pitch { get; set; } = default!;
    [FromTemplate] public int Priority { get; set; } = default!;
    [FromTemplate] public bool Loops { get; set; } = default!;
    [FromTemplate] public bool PlaysOnWake { get; set; } = default!;
    [FromTemplate] public MixerGroup? Group { get; set; } = default!;
    public bool IsPlaying { get; } = default!;
    public float Position { get; set; } = default!;
    public void Play(float delay = 0) => throw null!;
    public void Stop() => throw null!;
    public void PlayAt(double audioTime) => throw null!;
    public void StopAt(double audioTime) => throw null!;
    public void PlayOver(Sound sound) => throw null!;
}
