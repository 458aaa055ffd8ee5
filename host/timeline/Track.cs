namespace Zorlane.Host;

/// <summary>A row of clips that act on one thing.</summary>
public abstract class Track : Asset
{
    [FromTemplate] public List<TimelineClip> Clips { get; set; } = [];

    /// <summary>The kind of component that its clips act on. Bound to an object, the track takes that one of it.</summary>
    protected internal virtual Type? BoundType => null;

    /// <summary>Makes what gets each frame for the whole track, with the clips as its inputs.</summary>
    public abstract Playable CreateMixer(PlayableGraph graph, SceneObject owner, int inputs);
}
