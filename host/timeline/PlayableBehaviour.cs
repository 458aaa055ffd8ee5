namespace Zorlane.Host;

/// <summary>What a clip or a whole track of a timeline does.</summary>
public abstract class PlayableBehaviour
{
    /// <summary>The play head has entered the clip.</summary>
    protected internal virtual void OnClipPlays(Playable playable, FrameInfo info) { }

    /// <summary>The play head has left the clip, or the timeline was stopped within it. Comes only after <see cref="OnClipPlays"/>.</summary>
    protected internal virtual void OnClipPauses(Playable playable, FrameInfo info) { }

    /// <summary>Comes to each clip that plays, before any track is processed.</summary>
    protected internal virtual void OnPrepareFrame(Playable playable, FrameInfo info) { }

    /// <summary>Comes once to each track; its clips are the playable's inputs.</summary>
    protected internal virtual void OnProcessFrame(Playable playable, FrameInfo info, HostObject? bound) { }

    internal PlayableBehaviour Copy() => (PlayableBehaviour)MemberwiseClone();
}
