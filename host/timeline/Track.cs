namespace Zorlane.Host;

/// <summary>A sequence of clips with the same target.</summary>
public abstract class Track : Asset
{
    [FromTemplate] public List<TimelineClip> Clips { get; set; } = [];

    /// <summary>
    /// The component class of its clips' target. If the track is bound to an object, the target is that object's component.
    /// </summary>
    protected internal virtual Type? BoundType => null;

    /// <summary>Creates the playable that receives each frame for the whole track, with the clips as its inputs.</summary>
    public abstract Playable CreateMixer(PlayableGraph graph, SceneObject owner, int inputs);
}
