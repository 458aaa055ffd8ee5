using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>A number that shows for a moment where points were earned. The puzzle's controller makes it and takes it back.</summary>
public sealed class LuScoreFlashView : ZoEngineBehaviour
{
    [FromTemplate] private RichLabel _text = null!;
    [FromTemplate] private LuInOutAnimator _inOutAnimator = null!;

    /// <summary>In seconds, between coming and going.</summary>
    [FromTemplate] public float HoldTime;

    private LuPuzzleController? _controller;
    private ZoLoopHandle? _animationLoop;

    public RichLabel Text => _text;
    public LuInOutAnimator InOutAnimator => _inOutAnimator;

    public void Animate(LuPuzzleController controller)
    {
        _controller = controller;
        _animationLoop = StartLoop(AnimateInAndOut, "Animate in and out", immediateFirstStep: true, ZoLoopPhase.Update).CreateHandle();
    }

    /// <summary>Leaves it as it stands; whoever stops it also takes it away.</summary>
    public void StopAnimation() => ZoLoopHandle.Release(ref _animationLoop);

    protected override void DoValidate()
    {
        ZoAssert.AssertIsNotNull(_text);
        ZoAssert.AssertIsNotNull(_inOutAnimator);
    }

    private IEnumerator<ZoYieldInstruction> AnimateInAndOut()
    {
        yield return _inOutAnimator.StartTransitionIn();
        yield return ZoYield.WaitForSeconds(HoldTime);
        yield return _inOutAnimator.StartTransitionOut();
        yield return ZoYield.Continue;
        _controller!.RemoveScoreFlash(this);
        StopAnimation();
    }
}
