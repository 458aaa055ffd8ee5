namespace Zorlane.Host;

public sealed class Playable
{
    public bool IsValid { get; } = default!;
    public double Time { get; set; } = default!;
    public double Speed { get; set; } = default!;
    public double Duration { get; } = default!;
    public PlayState State { get; set; } = default!;
    public void Destroy() => throw null!;
    public PlayableGraph Graph { get; } = default!;
    public PlayableBehaviour? Behaviour { get; } = default!;
    public int InputCount { get; } = default!;
    public Playable GetInput(int index) => throw null!;
    public float GetWeight(int index) => throw null!;
}
