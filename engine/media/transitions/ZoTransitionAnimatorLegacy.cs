using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>A transition that uses an animator component's states.</summary>
public sealed class ZoTransitionAnimatorLegacy : ZoStatechartAnimator, IZoTransitionAnimation
{
    public const string InTrigger = "Transition_In";
    public const string OutTrigger = "Transition_Out";
    public const string OutReversedTrigger = "Transition_Out_Reverse";
    public const string IdleName = "Transition_Idle";

    public static readonly int InHash = StringToHash(InTrigger);
    public static readonly int OutHash = StringToHash(OutTrigger);
    public static readonly int OutReverseHash = StringToHash(OutReversedTrigger);
    public static readonly int IdleHash = StringToHash(IdleName);

    [FromTemplate] private float _inDelay;
    [FromTemplate] private float _outDelay;

    public bool enabled
    {
        get => Enabled;
        set => Enabled = value;
    }

    public static string HashToTransitionName(int hash)
    {
        if (hash == IdleHash)
            return IdleName;
        if (hash == InHash)
            return InTrigger;
        if (hash == OutHash)
            return OutTrigger;
        return hash == OutReverseHash ? OutReversedTrigger : "unknown";
    }

    public ZoYieldInstruction StartTransitionIn() => StartAnimation(InTrigger, _inDelay, setFirstFrameImmediately: true);

    public ZoYieldInstruction StartTransitionOut()
    {
        if (Animator.IsStateFinished(InHash, layerIndex: 0))
            return StartAnimation(OutHash, _outDelay, setFirstFrameImmediately: true);

        // The start delay may still be holding the entry.
        if (Animator.Speed.IsNear(0f))
            Animator.Speed = 1f;
        return StartAnimation(OutReverseHash, _outDelay, setFirstFrameImmediately: true);
    }

    public void SetTransitionIn() { }

    public void SetTransitionOut() { }

    public void Validate() => ZoAssert.IsNotNull(Animator);

    protected override void DoValidate() => Validate();
}
