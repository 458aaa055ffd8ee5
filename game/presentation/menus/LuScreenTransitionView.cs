using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Covers the screen while another one is being prepared.</summary>
public sealed class LuScreenTransitionView : ZoSceneView
{
    // The first frames after loading are slow, and the curtain would jump.
    private const float LongestStep = 0.05f;

    /// <summary>The entry animation closes the curtain.</summary>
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
        CurtainAnimator.LongestStep = LongestStep;
    }
}
