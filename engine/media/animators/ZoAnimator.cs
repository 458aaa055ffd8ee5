using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>
/// The base of all animators. One loop keeps the speed at 0 during a start delay and then updates the animation in each frame
/// until it is over.
/// </summary>
public abstract class ZoAnimator : ZoEngineBehaviour
{
    private readonly ZoSwitchLoop _updateLoop;
    private bool _enableUpdateAnimation = true;
    private float _startAnimDelay;
    private float _startSpeed;
    private ZoLoopHandle? _updateLoopHandle;
    private bool _revertSpeed;
    private int _frameCount;

    protected ZoAnimator() => _updateLoop = StepUpdateLoop;

    /// <summary>The number of frames after the delay without an update.</summary>
    public int SkipHostFramesOnStart { get; set; }

    /// <summary>The most seconds that one frame advances the animation, so that it doesn't jump after a stall.</summary>
    public float LongestStep { get; set; } = float.PositiveInfinity;

    public abstract float Speed { get; set; }

    public virtual bool IsAnimating => _updateLoopHandle is { Stopped: false };

    /// <summary>The hash of a state's or animation's name.</summary>
    public static int StringToHash(string name) => NameHash.Of(name);

    public abstract ZoYieldInstruction StartAnimation(int animationHash, float startDelay, bool setFirstFrameImmediately);

    public abstract ZoYieldInstruction StartAnimation(string animationName, float startDelay, bool setFirstFrameImmediately);

    /// <summary>Advances the animation. Returns false when it is over.</summary>
    protected abstract bool UpdateAnimation(float deltaTime);

    protected override void OnDestroyed() => ZoLoopHandle.Release(ref _updateLoopHandle);

    protected void DisableUpdateAnimationCallback() => _enableUpdateAnimation = false;

    protected void StartUpdateLoop(float delay)
    {
        _startAnimDelay = delay;
        // While an earlier delay keeps the speed at 0, the current speed isn't the one to restore.
        if (!_revertSpeed)
            _startSpeed = Speed;
        if (_updateLoopHandle is { } handle)
            handle.Restart();
        else if (_enableUpdateAnimation || delay > 0f)
            _updateLoopHandle = StartLoop(_updateLoop, "Update Anim", immediateFirstStep: false, ZoLoopPhase.Update).CreateHandle();
    }

    /// <summary>Ends the loop at once instead of in the next frame, which may come much later if the object is inactive.</summary>
    protected void StopUpdateLoop() => _updateLoopHandle?.Stop();

    protected void AnimationWasStopped() => TryRevertSpeed();

    protected void TryRevertSpeed()
    {
        if (!_revertSpeed)
            return;
        Speed = _startSpeed;
        _revertSpeed = false;
    }

    private ZoYieldInstruction StepUpdateLoop(int state)
    {
        switch (state)
        {
            case 0:
                _revertSpeed = true;
                Speed = 0f;
                _frameCount = 0;
                return ZoYield.WaitForSeconds(_startAnimDelay) + ZoYield.SwitchCase(1);
            case 1:
                TryRevertSpeed();
                return _enableUpdateAnimation ? ZoYield.SwitchCase(2) : ZoYield.Stop;
            case 2:
                if (_frameCount++ < SkipHostFramesOnStart)
                    return ZoYield.Continue;
                float deltaTime = MathF.Min(Host.Clock.Delta, LongestStep) * Speed;
                return deltaTime > 0f && !UpdateAnimation(deltaTime) ? ZoYield.Stop : ZoYield.Continue;
            default:
                throw new InvalidOperationException("Unexpected state=" + state + "; Context=" + this);
        }
    }
}
