namespace Zorlane.Host;

/// <summary>Base class of assets that a timeline can play.</summary>
public abstract class PlayableAsset : Asset
{
    /// <summary>In seconds.</summary>
    public virtual double Duration => 1.0;

    public abstract Playable CreatePlayable(PlayableGraph graph, SceneObject owner);
}
