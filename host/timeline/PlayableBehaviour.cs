namespace Zorlane.Host;

/// <summary>The behaviour of a clip, or of a whole track, on a timeline.</summary>
public abstract class PlayableBehaviour
{
    /// <summary>Called when the play head has entered the clip.</summary>
    protected internal virtual void OnClipPlays(Playable playable, FrameInfo info) { }

    /// <summary>Called when the play head has left the clip, or the timeline was stopped within it; only after <see cref="OnClipPlays"/>.</summary>
    protected internal virtual void OnClipPauses(Playable playable, FrameInfo info) { }

    /// <summary>Called for each active clip before any track is processed.</summary>
    protected internal virtual void OnPrepareFrame(Playable playable, FrameInfo info) { }

    /// <summary>Called once per track and frame. The track's clips are the playable's inputs.</summary>
    protected internal virtual void OnProcessFrame(Playable playable, FrameInfo info, HostObject? bound) { }

    internal PlayableBehaviour Copy() => (PlayableBehaviour)MemberwiseClone();
}
