using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>
/// Plays animations by name, one at a time. They are registered once, usually when the component wakes. Starting one stops the
/// previous one. Every stop is reported, with whether the animation was interrupted.
/// </summary>
public partial class ZoPlayableAnimator : ZoAnimator
{
    /// <summary>
    /// Manual: updated in the animator's own loop, in step with the rest of the frame's work. Otherwise the host updates it.
    /// </summary>
    [FromTemplate] public TimeMode UpdateMode = TimeMode.Manual;

    private readonly Dictionary<int, ZoPlayableAnimation> _animations = [];
    private AnimationOutput _animationOutput = null!;
    private Animator? _animator;
    private Director? _playableDirector;
    private PlayableGraph _playableGraph = null!;
    private bool _didConformAnimator;
    private bool _animatorIsPlaying;

    // This must be a field, because a newly set time belongs to this copy of the value.
    private ZoPlayableAnimation _currentAnimation;

    /// <summary>Raised after <see cref="OnAnimationStopped"/>, except for silent stops.</summary>
    public event AnimationStoppedEventListener? AnimationEnded;

    /// <summary>The animation that was started last, whether it is playing or not.</summary>
    public ZoPlayableAnimation CurrentAnimation
    {
        get => _currentAnimation;
        set => _currentAnimation = value;
    }

    public override float Speed
    {
        get => Animator.Speed;
        set => Animator.Speed = value;
    }

    public Animator Animator
    {
        get
        {
            ConformAnimator();
            ZoAssert.IsNotNull(_animator);
            return _animator!;
        }
    }

    /// <summary>The director on the same object, created if there is none.</summary>
    public Director PlayableDirector
    {
        get
        {
            if (_playableDirector.IsAlive())
                return _playableDirector;
            _playableDirector = Object.Get<Director>() ?? Object.Add<Director>();
            ConformPlayableDirector(_playableDirector, DIRECTOR_TYPE_MASTER);
            return _playableDirector;
        }
    }

    public override ZoYieldInstruction StartAnimation(int animationHash, float startDelay, bool setFirstFrameImmediately) =>
        StartAnimationInternal(GetAnimation(animationHash), startDelay, setFirstFrameImmediately);

    public override ZoYieldInstruction StartAnimation(string animationName, float startDelay, bool setFirstFrameImmediately) =>
        StartAnimation(StringToHash(animationName), startDelay, setFirstFrameImmediately);

    public virtual ZoYieldInstruction StartAnimation(ZoPlayableAnimation anim, float startDelay, bool setFirstFrameImmediately) =>
        StartAnimationInternal(anim, startDelay, setFirstFrameImmediately);

    public virtual ZoYieldInstruction StartAnimation(ZoPlayableAnimationData data, float startDelay, bool setFirstFrameImmediately) =>
        StartAnimationInternal(GetAnimation(data), startDelay, setFirstFrameImmediately);

    /// <summary>Stops the current animation and reports it. Returns false if none was playing.</summary>
    /// <param name="setToEnd">Whether to show the last frame first.</param>
    public virtual bool StopActiveAnimation(bool setToEnd) => StopFromOutside(setToEnd, suppressCallbacks: false);

    /// <summary>Stops the current animation without reporting it.</summary>
    public bool AbortActiveAnimation(bool setToEnd) => StopFromOutside(setToEnd, suppressCallbacks: true);

    public void SetActiveAnimationToBeginning()
    {
        _currentAnimation.SetToBeginning();
        Evaluate(0.0);
    }

    public void SetActiveAnimationToEnd()
    {
        _currentAnimation.SetToEnd();
        Evaluate(0.0);
    }

    public void SetActiveAnimationTime(float time)
    {
        _currentAnimation.SetTime(time);
        Evaluate(0.0);
    }

    /// <summary>Shows the first frame of any registered animation, without playing it.</summary>
    public void SetAnimationToBeginning(ZoPlayableAnimation anim)
    {
        ZoAssert.IsTrue(anim.IsValid(), "Attempting to set to beginning of invalid animation.");
        anim.SetToBeginning();
        Evaluate(0f, anim);
    }

    /// <summary>Shows the last frame of any registered animation, without playing it.</summary>
    public void SetAnimationToEnd(ZoPlayableAnimation anim)
    {
        ZoAssert.IsTrue(anim.IsValid(), "Attempting to set to end of invalid animation.");
        anim.SetToEnd();
        Evaluate(0f, anim);
    }

    public void Evaluate(double deltaTime)
    {
        if (!_currentAnimation.IsValid())
            return;
        if (_currentAnimation.IsHostPlayable)
            _playableGraph.Evaluate((float)deltaTime);
        _currentAnimation.Evaluate(deltaTime);
    }

    /// <summary>Stops the current animation and shows a frame of another one.</summary>
    public void Evaluate(float deltaTime, ZoPlayableAnimation anim)
    {
        TryStopAnimation(IsInterrupted, suppressCallbacks: false);
        if (!_animatorIsPlaying)
            StopUpdateLoop();

        if (anim.IsHostPlayable)
            _animationOutput.Source = anim.GetPlayable();
        if (anim.IsValid())
        {
            if (anim.IsHostPlayable)
                _playableGraph.Evaluate(deltaTime);
            anim.Evaluate(deltaTime);
        }
        if (_currentAnimation.IsValid() && _currentAnimation.IsHostPlayable)
            _animationOutput.Source = _currentAnimation.GetPlayable();
    }

    protected override void DoAwake()
    {
        ConformAnimator();
        _playableGraph = new PlayableGraph(UpdateMode);
        _animationOutput = _playableGraph.AddOutput("Animation Output", Animator);
    }

    protected override void OnDestroyed()
    {
        base.OnDestroyed();
        foreach (var animation in _animations.Values)
        {
            if (animation.IsValid())
                animation.Destroy();
        }
        _animations.Clear();
        _playableGraph?.Destroy();
    }

    /// <summary>Called when the current animation has stopped. An animation started here continues in the same frame.</summary>
    protected virtual void OnAnimationStopped(ZoPlayableAnimation anim, bool interrupted) { }

    protected override bool UpdateAnimation(float deltaTime)
    {
        bool ended = _currentAnimation.IsAtEnd() || IsPaused;
        if (ended)
            Evaluate(0.0);

        ZoPlayableBehaviour.UseCustomDeltaTime = UpdateMode == TimeMode.Manual;
        if (UpdateMode == TimeMode.Manual)
        {
            ZoPlayableBehaviour.DeltaTime = deltaTime;
            if (!ended && _animatorIsPlaying)
            {
                Evaluate(deltaTime);
                ended = _currentAnimation.IsAtEnd() || IsPaused;
            }
        }
        if (!ended)
            return true;

        // A listener may start the next animation here, and then the loop continues with it.
        TryStopAnimation(interrupted: false, suppressCallbacks: false);
        return _animatorIsPlaying;
    }

    private bool IsPaused => _currentAnimation.GetPlayState() == PlayState.Paused;

    private bool IsActive => _currentAnimation.IsValid() && _currentAnimation.GetPlayState() == PlayState.Playing;

    private bool IsInterrupted => IsActive && !_currentAnimation.IsAtEnd();

    private ZoYieldInstruction StartAnimationInternal(ZoPlayableAnimation anim, float startDelay, bool setFirstFrameImmediately)
    {
        ZoAssert.IsTrue(anim.IsValid(), "Attempting to start invalid animation.");
        TryStopAnimation(IsInterrupted, suppressCallbacks: false);
        // An animation that a listener has just started is stopped at once, and code that waits for it continues.
        TryStopAnimation(IsInterrupted, suppressCallbacks: true);

        _currentAnimation = anim;
        if (anim.PlayableAsset is Timeline timeline)
            PlayableDirector.Timeline = timeline;
        _animatorIsPlaying = true;
        anim.SetPlayState(PlayState.Playing);
        if (anim.IsHostPlayable)
        {
            _playableGraph.Play();
            _animationOutput.Source = anim.GetPlayable();
        }
        _currentAnimation.SetToBeginning();
        if (setFirstFrameImmediately)
            Evaluate(0.0);
        StartUpdateLoop(startDelay);
        return ZoYield.WaitForAnimation(_currentAnimation, this);
    }

    private bool StopFromOutside(bool setToEnd, bool suppressCallbacks)
    {
        if (!IsActive)
            return false;
        if (setToEnd)
        {
            _currentAnimation.SetToEnd();
            Evaluate(0.0);
        }
        TryStopAnimation(interrupted: true, suppressCallbacks);
        if (!_animatorIsPlaying)
            StopUpdateLoop();
        return true;
    }

    private void TryStopAnimation(bool interrupted, bool suppressCallbacks)
    {
        _playableGraph.Stop();
        _animatorIsPlaying = false;
        if (!IsActive)
            return;
        var stopped = _currentAnimation;
        AnimationWasStopped();
        stopped.SetPlayState(PlayState.Paused);
        if (suppressCallbacks)
            return;
        OnAnimationStopped(stopped, interrupted);
        AnimationEnded?.Invoke(stopped, interrupted);
    }
}
