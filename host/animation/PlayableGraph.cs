namespace Zorlane.Host;

public sealed class PlayableGraph
{
    public PlayableGraph(TimeMode mode = TimeMode.Manual) => throw null!;
    public TimeMode Mode { get; set; } = default!;
    public bool IsValid { get; } = default!;
    public bool IsPlaying { get; } = default!;
    public Playable? Root { get; } = default!;
    public AnimationOutput AddOutput(string name, Animator target) => throw null!;
    public Playable Add(Clip clip) => throw null!;
    public Playable Add(Director director) => throw null!;
    public Playable Add(PlayableBehaviour template, int inputs = 0) => throw null!;
    public void Play() => throw null!;
    public void Stop() => throw null!;
    public void Destroy() => throw null!;
    public void Evaluate(float seconds) => throw null!;
}
