namespace Zorlane.Host;

/// <summary>A sequence of clips that act on the same object.</summary>
public abstract class Track : Asset
{
    [FromTemplate] public List<TimelineClip> Clips { get; set; } = [];

    /// <summary>The component class that the clips act on. If the track is bound to an object, they get its component of this class.</summary>
    protected internal virtual Type? BoundType => null;

    /// <summary>Creates the playable that processes each frame for the whole track, with the clips as its inputs.</summary>
    public abstract Playable CreateMixer(PlayableGraph graph, SceneObject owner, int inputs);
}
