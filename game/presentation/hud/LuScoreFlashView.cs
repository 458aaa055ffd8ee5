using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>A number that is briefly shown where points were earned. The puzzle's controller creates and removes it.</summary>
public sealed class LuScoreFlashView : ZoEngineBehaviour
{
    [FromTemplate] private RichLabel _text = null!;
    [FromTemplate] private LuInOutAnimator _inOutAnimator = null!;

    /// <summary>The time in seconds between its appearance and its disappearance.</summary>
    [FromTemplate] public float HoldTime;

    private ZoLoopHandle? _animationLoop;

    public RichLabel Text => _text;
    public LuInOutAnimator InOutAnimator => _inOutAnimator;

    public void Animate(LuPuzzleController controller) =>
        _animationLoop = StartLoop(() => AnimateInAndOut(controller), "Animate in and out", immediateFirstStep: true, ZoLoopPhase.Update).CreateHandle();

    /// <summary>Stops the animation in its current state. The caller has to remove the number.</summary>
    public void StopAnimation() => ZoLoopHandle.Release(ref _animationLoop);

    protected override void DoValidate()
    {
        ZoAssert.AssertIsNotNull(_text);
        ZoAssert.AssertIsNotNull(_inOutAnimator);
    }

    private IEnumerator<ZoYieldInstruction> AnimateInAndOut(LuPuzzleController controller)
    {
        yield return _inOutAnimator.StartTransitionIn();
        yield return ZoYield.WaitForSeconds(HoldTime);
        yield return _inOutAnimator.StartTransitionOut();
        yield return ZoYield.Continue;
        controller.RemoveScoreFlash(this);
        StopAnimation();
    }
}
