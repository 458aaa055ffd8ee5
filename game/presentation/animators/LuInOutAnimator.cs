using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Shows and hides a part of the interface with animations.</summary>
public sealed class LuInOutAnimator : ZoPlayableAnimator
{
    [FromTemplate] public TransitionMode Mode;
    [FromTemplate] public ZoPlayableAnimationData InAnimation;
    [FromTemplate] public ZoPlayableAnimationData OutAnimation;
    [FromTemplate] public float InDelay;
    [FromTemplate] public float OutDelay;
    [FromTemplate] public ZoAudioClip? InAnimationSfx;
    [FromTemplate] public ZoAudioClip? OutAnimationSfx;

    private ZoPlayableAnimation _inClip;
    private ZoPlayableAnimation _outClip;
    private double _initialInAnimSpeed;

    /// <summary>Whether the part is shown or appearing. False before its first transition.</summary>
    public bool IsIn { get; private set; }

    public enum TransitionMode
    {
        InOnly,
        OutOnly,
        InAndOut,

        /// <summary>The exit is the entry played backwards.</summary>
        InReversedForOut,
    }

    public ZoYieldInstruction StartTransitionIn()
    {
        IsIn = true;
        if (Mode == TransitionMode.InReversedForOut)
            _inClip.SetSpeed(_initialInAnimSpeed);
        InAnimationSfx.Play(InDelay);
        return Mode == TransitionMode.OutOnly ? ZoYield.ContinueImmediately : StartAnimation(_inClip, InDelay, setFirstFrameImmediately: true);
    }

    public ZoYieldInstruction StartTransitionOut()
    {
        IsIn = false;
        if (Mode == TransitionMode.InReversedForOut)
        {
            _inClip.SetSpeed(-_initialInAnimSpeed);
            OutAnimationSfx.Play(InDelay);
            return StartAnimation(_inClip, InDelay, setFirstFrameImmediately: true);
        }
        OutAnimationSfx.Play(OutDelay);
        return Mode == TransitionMode.InOnly ? ZoYield.ContinueImmediately : StartAnimation(_outClip, OutDelay, setFirstFrameImmediately: true);
    }

    public void SetToInBeginning() => ShowIn(atEnd: false);

    public void SetToInEnd() => ShowIn(atEnd: true);

    public void SetToOutBeginning()
    {
        IsIn = true;
        if (Mode == TransitionMode.InReversedForOut)
            ShowIn(atEnd: true);
        else
            SetAnimationToBeginning(_outClip);
    }

    public void SetToOutEnd()
    {
        IsIn = false;
        if (Mode == TransitionMode.InReversedForOut)
            ShowIn(atEnd: false);
        else
            SetAnimationToEnd(_outClip);
    }

    protected override void DoAwake()
    {
        base.DoAwake();
        if (Mode is < TransitionMode.InOnly or > TransitionMode.InReversedForOut)
            throw new ArgumentOutOfRangeException(nameof(Mode), Mode, null);
        if (Mode != TransitionMode.OutOnly)
        {
            _inClip = this.AddOrNothing("Transition_In", InAnimation, "In Animation");
            _initialInAnimSpeed = _inClip.GetSpeed();
        }
        if (Mode is TransitionMode.OutOnly or TransitionMode.InAndOut)
            _outClip = this.AddOrNothing("Transition_Out", OutAnimation, "Out Animation");
    }

    /// <summary>Shows the first or the last frame of the entry, even after it was played backwards.</summary>
    private void ShowIn(bool atEnd)
    {
        IsIn = atEnd;
        if (Mode == TransitionMode.InReversedForOut)
            _inClip.SetSpeed(_initialInAnimSpeed);
        if (atEnd)
            SetAnimationToEnd(_inClip);
        else
            SetAnimationToBeginning(_inClip);
    }
}
