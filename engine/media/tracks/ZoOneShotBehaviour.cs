using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>Runs an action once each time the playback position enters its clip.</summary>
public abstract class ZoOneShotBehaviour : ZoPlayableBehaviour
{
    private bool hasPlayed;
    private bool _isInside;

    protected bool IsDue => _isInside && !hasPlayed && IsPlaying;

    public override void OnEnter(IZoPlayable playable, ZoFrameData info) => (hasPlayed, _isInside) = (false, true);

    public override void OnExit(IZoPlayable playable, ZoFrameData info, bool exitedForward) => (hasPlayed, _isInside) = (false, false);

    public override void DoProcessFrame(IZoPlayable playable, ZoFrameData info, object? playerData, float deltaTime, float weight)
    {
        if (IsDue)
            PlayOneShot();
    }

    protected virtual void PlayOneShot() => hasPlayed = true;
}

/// <summary>A one-shot behaviour that waits until its track is bound to an object.</summary>
public abstract class ZoOneShotBehaviour<TBound> : ZoOneShotBehaviour where TBound : HostObject
{
    private TBound? _trackBinding;

    public TBound? TrackBinding => _trackBinding ?? GenericBinding as TBound;

    public override void DoProcessFrame(IZoPlayable playable, ZoFrameData info, object? playerData, float deltaTime, float weight)
    {
        _trackBinding = playerData as TBound;
        if (_trackBinding.IsAlive() && IsDue)
            PlayOneShot(_trackBinding);
    }

    private void PlayOneShot(TBound bound)
    {
        PlayOneShot();
        Play(bound);
    }

    protected abstract void Play(TBound bound);
}
