namespace Zorlane.Host;

public sealed class AnimationOutput
{
    public Playable? Source { get; set; } = default!;
}
