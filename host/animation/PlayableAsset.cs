namespace Zorlane.Host;

public abstract class PlayableAsset : Asset
{
    public virtual double Duration { get; } = default!;
    public abstract Playable CreatePlayable(PlayableGraph graph, SceneObject owner);
}
