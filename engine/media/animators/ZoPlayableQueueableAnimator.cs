using Zorlane.Engine.Core;

namespace Zorlane.Engine.Media;

/// <summary>
/// A playable animator with a queue. Each queued animation starts, with its sound, in the frame in which the previous one stops.
/// A direct start empties the queue. No-op clips aren't played but cause a pause of their length.
/// </summary>
public class ZoPlayableQueueableAnimator : ZoPlayableAnimator
{
    // Both queues have one entry per queued animation.
    private readonly Queue<ZoPlayableAnimation> _queuedAnimations = new();
    private readonly Queue<ZoAudioClip?> _queuedAudioClips = new();
    private readonly ZoSwitchLoop _fakePlayingSwitchLoop;
    private ZoLoopHandle? _fakePlayingHandle;
    private float _fakePlayingDuration;
    private string? _currentAnimationName;

    public ZoPlayableQueueableAnimator() => _fakePlayingSwitchLoop = StepFakePlaying;

    public override bool IsAnimating => _fakePlayingHandle is not null || base.IsAnimating;

    public override ZoYieldInstruction StartAnimation(int animationHash, float startDelay, bool setFirstFrameImmediately)
    {
        CancelQueuedAnimations();
        return StartDirectly(GetAnimation(animationHash), startDelay, setFirstFrameImmediately);
    }

    public override ZoYieldInstruction StartAnimation(string animationName, float startDelay, bool setFirstFrameImmediately) =>
        StartAnimation(StringToHash(animationName), startDelay, setFirstFrameImmediately);

    public override ZoYieldInstruction StartAnimation(ZoPlayableAnimation anim, float startDelay, bool setFirstFrameImmediately)
    {
        CancelQueuedAnimations();
        return StartDirectly(anim, startDelay, setFirstFrameImmediately);
    }

    public override bool StopActiveAnimation(bool setToEnd)
    {
        if (_fakePlayingHandle is null)
            return base.StopActiveAnimation(setToEnd);
        EndFakePlaying();
        return true;
    }

    /// <summary>Appends an animation and the sound that starts with it. An idle animator starts it at once.</summary>
    public void QueueAnimation(int animationHash, ZoAudioClip? audioClip) => QueueAnimation(GetAnimation(animationHash), audioClip);

    /// <inheritdoc cref="QueueAnimation(int, ZoAudioClip)"/>
    public void QueueAnimation(ZoPlayableAnimation animationToQueue, ZoAudioClip? audioClip)
    {
        _queuedAnimations.Enqueue(animationToQueue);
        _queuedAudioClips.Enqueue(audioClip);
        if (!IsAnimating)
            TryStartNext();
    }

    public bool HasQueuedAnimation(ZoPlayableAnimation anim) => _queuedAnimations.Contains(anim);

    public bool HasQueuedAnimation(string animationName)
    {
        foreach (var animation in _queuedAnimations)
        {
            if (animation.Name == animationName)
                return true;
        }
        return false;
    }

    /// <summary>Empties the queue. The current animation continues.</summary>
    public void CancelQueuedAnimations()
    {
        _queuedAnimations.Clear();
        _queuedAudioClips.Clear();
    }

    /// <summary>
    /// Moves everything to its last frame without reporting it and clears the current animation, because the object returns to a
    /// pool.
    /// </summary>
    public void Reset()
    {
        CancelQueuedAnimations();
        AbortActiveAnimation(setToEnd: true);
        EndFakePlaying();
        _currentAnimationName = null;
    }

    /// <summary>The name of the animation that was started last, even if it had nothing to play.</summary>
    public string? GetCurrentAnimationName() => _currentAnimationName;

    /// <summary>Makes the animator count as playing for some time without playing anything.</summary>
    public void FakePlayingForSeconds(float seconds)
    {
        EndFakePlaying();
        _fakePlayingDuration = seconds;
        _fakePlayingHandle = StartLoop(_fakePlayingSwitchLoop, "Zo Playable queueable animator -> Fake playing", immediateFirstStep: true, ZoLoopPhase.Update).CreateHandle();
    }

    /// <summary>Starts an animation and keeps the queue. After an empty no-op clip the next one starts at once.</summary>
    public void StartAnimationWithoutCancelling(ZoPlayableAnimation animation)
    {
        _currentAnimationName = animation.Name;
        if (animation.AnimationPeer is ZoNoopClip { Duration: <= 0.0 })
            TryStartNext();
        else
            base.StartAnimation(animation, 0f, setFirstFrameImmediately: true).Forget();
    }

    protected override void OnAnimationStopped(ZoPlayableAnimation anim, bool interrupted) => TryStartNext();

    protected override void OnDestroyed()
    {
        EndFakePlaying();
        base.OnDestroyed();
    }

    private ZoYieldInstruction StartDirectly(ZoPlayableAnimation animation, float startDelay, bool setFirstFrameImmediately)
    {
        _currentAnimationName = animation.Name;
        if (animation.AnimationPeer is not ZoNoopClip noop)
        {
            // Otherwise the end of a pause that is still running would start the next animation of the queue.
            EndFakePlaying();
            return base.StartAnimation(animation, startDelay, setFirstFrameImmediately);
        }

        StopActiveAnimation(setToEnd: false);
        double length = noop.Duration > 0.0 ? noop.Duration / animation.GetSpeed() : 0.0;
        float seconds = (float)length + startDelay;
        if (!(seconds > 0f))
            return ZoYield.ContinueImmediately;
        FakePlayingForSeconds(seconds);
        return ZoYield.WaitForSeconds(seconds);
    }

    private ZoYieldInstruction StepFakePlaying(int state)
    {
        switch (state)
        {
            case 0:
                return ZoYield.WaitForSeconds(_fakePlayingDuration) + ZoYield.SwitchCase(1);
            case 1:
                var handle = _fakePlayingHandle;
                TryStartNext();
                if (_fakePlayingHandle == handle)
                    EndFakePlaying();
                return ZoYield.Stop;
            default:
                throw new InvalidOperationException("Unexpected state=" + state + "; Context=" + this);
        }
    }

    private void EndFakePlaying() => ZoLoopHandle.Release(ref _fakePlayingHandle);

    private void TryStartNext()
    {
        if (_queuedAnimations.Count == 0)
            return;
        StartAnimationWithoutCancelling(_queuedAnimations.Dequeue());
        if (_queuedAudioClips.TryDequeue(out var audioClip))
            audioClip.Play();
    }
}
