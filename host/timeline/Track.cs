namespace Zorlane.Host;

public abstract class Track : Asset
{
    [FromTemplate] public List<TimelineClip> Clips { get; set; } = default!;
    public abstract Playable CreateMixer(PlayableGraph graph, SceneObject owner, int inputs);
}
