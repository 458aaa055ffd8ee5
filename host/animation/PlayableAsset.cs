namespace Zorlane.Host;

/// <summary>Something that a timeline can play.</summary>
public abstract class PlayableAsset : Asset
{
    /// <summary>Seconds.</summary>
    public virtual double Duration => 1.0;

    public abstract Playable CreatePlayable(PlayableGraph graph, SceneObject owner);
}
