using Zorlane.Engine.Core;

namespace Zorlane.Engine.Media;

/// <summary>
/// A playable animator with a queue: each queued animation starts, with its sound, in the frame in which the one before it stops.
/// A direct start empties the queue. What is made from a no-op clip isn't played; it stands for a pause of its length.
/// </summary>
public class ZoPlayableQueueableAnimator : ZoPlayableAnimator
{
    // Both have an entry for each queued animation.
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

    /// <summary>Appends an animation and the sound that starts with it. An idle animator begins at once.</summary>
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

    /// <summary>Empties the queue; the current animation goes on.</summary>
    public void CancelQueuedAnimations()
    {
        _queuedAnimations.Clear();
        _queuedAudioClips.Clear();
    }

    /// <summary>Ends everything at its last frame, tells nobody and forgets what it played: its object goes back to a pool.</summary>
    public void Reset()
    {
        CancelQueuedAnimations();
        AbortActiveAnimation(setToEnd: true);
        EndFakePlaying();
        _currentAnimationName = null;
    }

    /// <summary>The name of the animation that was started last, also of one that there was nothing to play of.</summary>
    public string? GetCurrentAnimationName() => _currentAnimationName;

    /// <summary>Counts as animating for so long, without playing anything.</summary>
    public void FakePlayingForSeconds(float seconds)
    {
        EndFakePlaying();
        _fakePlayingDuration = seconds;
        _fakePlayingHandle = StartLoop(_fakePlayingSwitchLoop, "Zo Playable queueable animator -> Fake playing", immediateFirstStep: true, ZoLoopPhase.Update).CreateHandle();
    }

    /// <summary>Starts an animation and leaves the queue as it is. An empty no-op makes way for the next one at once.</summary>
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
            // Else the end of a pause that is still going on would take the next animation from the queue.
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
