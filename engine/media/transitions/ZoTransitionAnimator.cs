using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>A transition with one or two animations, each with its sound.</summary>
public sealed class ZoTransitionAnimator : ZoPlayableAnimator, IZoTransitionAnimation
{
    [FromTemplate] public TransitionMode Mode;
    [FromTemplate] public ZoPlayableAnimationData InAnimation;
    [FromTemplate] public ZoAudioClip? InAnimationAudioClip;
    [FromTemplate] public ZoPlayableAnimationData OutAnimation;
    [FromTemplate] public ZoAudioClip? OutAnimationAudioClip;

    /// <summary>The delay before the entry animation in seconds, also if that serves as the exit.</summary>
    [FromTemplate] public float InDelay;

    [FromTemplate] public float OutDelay;

    private ZoPlayableAnimation _inClip;
    private ZoPlayableAnimation _outClip;
    private double _initialInAnimSpeed;

    public enum TransitionMode
    {
        InOnly,
        OutOnly,
        InAndOut,

        /// <summary>The exit is the entry played backwards.</summary>
        InReversedForOut,
    }

    public bool enabled
    {
        get => Enabled;
        set => Enabled = value;
    }

    public ZoYieldInstruction StartTransitionIn()
    {
        InAnimationAudioClip.Play();
        if (Mode == TransitionMode.OutOnly)
            return ZoYield.ContinueImmediately;
        if (Mode == TransitionMode.InReversedForOut)
            _inClip.SetSpeed(_initialInAnimSpeed);
        return StartAnimation(_inClip, InDelay, setFirstFrameImmediately: true);
    }

    public ZoYieldInstruction StartTransitionOut()
    {
        OutAnimationAudioClip.Play();
        switch (Mode)
        {
            case TransitionMode.InOnly:
                return ZoYield.ContinueImmediately;
            case TransitionMode.InReversedForOut:
                _inClip.SetSpeed(-_initialInAnimSpeed);
                return StartAnimation(_inClip, InDelay, setFirstFrameImmediately: true);
            default:
                return StartAnimation(_outClip, OutDelay, setFirstFrameImmediately: true);
        }
    }

    public void SetTransitionIn()
    {
        if (Mode != TransitionMode.OutOnly)
            SetAnimationToEnd(_inClip);
    }

    public void SetTransitionOut()
    {
        if (Mode == TransitionMode.InReversedForOut)
            SetAnimationToBeginning(_inClip);
        else if (Mode != TransitionMode.InOnly)
            SetAnimationToEnd(_outClip);
    }

    public void RegisterInAnimation()
    {
        ZoAssert.IsTrue(InAnimation.HasAnimation(), "Empty 'In Animation' field in inspector");
        _inClip = AddAnimation("Transition_In", InAnimation);
        _initialInAnimSpeed = _inClip.GetSpeed();
    }

    public void RegisterOutAnimation()
    {
        ZoAssert.IsTrue(OutAnimation.HasAnimation(), "Empty 'Out Animation' field in inspector");
        _outClip = AddAnimation("Transition_Out", OutAnimation);
    }

    protected override void DoAwake()
    {
        base.DoAwake();
        SkipHostFramesOnStart = 2;
        switch (Mode)
        {
            case TransitionMode.InOnly or TransitionMode.InReversedForOut:
                RegisterInAnimation();
                break;
            case TransitionMode.InAndOut:
                RegisterInAnimation();
                RegisterOutAnimation();
                break;
            case TransitionMode.OutOnly:
                RegisterOutAnimation();
                break;
            default:
                throw new ArgumentOutOfRangeException(nameof(Mode), Mode, null);
        }
    }
}
