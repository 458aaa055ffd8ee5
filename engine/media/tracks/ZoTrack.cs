using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>A track whose clips are clip assets of this layer.</summary>
public abstract class ZoTrack<TMixer> : Track where TMixer : PlayableBehaviour, new()
{
    /// <summary>Whether the clips' assets receive their position on the timeline.</summary>
    protected virtual bool RecordsClips => true;

    public override Playable CreateMixer(PlayableGraph graph, SceneObject owner, int inputs)
    {
        foreach (var clip in Clips)
        {
            if (RecordsClips && clip.Asset is ZoPlayableAsset asset)
                asset.TimelineClip = clip;
        }
        return graph.Add(CreateMixerBehaviour(), inputs);
    }

    protected virtual TMixer CreateMixerBehaviour() => new();
}
