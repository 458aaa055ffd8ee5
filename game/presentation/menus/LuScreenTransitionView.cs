using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Covers the screen while another one gets ready.</summary>
public sealed class LuScreenTransitionView : ZoSceneView
{
    // What comes after loading takes long for a frame or two: the curtain would jump.
    private const int FramesToSkip = 5;

    /// <summary>Coming in closes it.</summary>
    [FromTemplate] public LuInOutAnimator CurtainAnimator { get; private set; } = null!;

    /// <summary>Covers the first start.</summary>
    [FromTemplate] public LuInOutAnimator SplashAnimator { get; private set; } = null!;

    public void SetToOpen() => CurtainAnimator.SetToInBeginning();

    public void SetToClosed() => CurtainAnimator.SetToOutBeginning();

    public ZoYieldInstruction AnimateOpen() => CurtainAnimator.StartTransitionOut();

    public ZoYieldInstruction AnimateClosed() => CurtainAnimator.StartTransitionIn();

    public ZoYieldInstruction AnimateFromSplash() => SplashAnimator.StartTransitionOut();

    protected override void DoAwake()
    {
        AssertAreSet(CurtainAnimator, SplashAnimator);
        CurtainAnimator.SkipHostFramesOnStart = FramesToSkip;
    }
}
