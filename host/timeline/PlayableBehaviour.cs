namespace Zorlane.Host;

public abstract class PlayableBehaviour
{
    internal PlayableBehaviour Copy() => (PlayableBehaviour)MemberwiseClone();

    protected internal virtual void OnClipPlays(Playable playable, FrameInfo info) { }
    protected internal virtual void OnClipPauses(Playable playable, FrameInfo info) { }
    protected internal virtual void OnPrepareFrame(Playable playable, FrameInfo info) { }
    protected internal virtual void OnProcessFrame(Playable playable, FrameInfo info, HostObject? bound) { }
}
