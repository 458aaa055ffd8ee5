/*
 * Gives the LuStateAnimator base class the states of the camera's shakes, holds one animation for
 * each of them, and adds a ZoSlider to the object if it has none.
 */
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Shakes the camera after hard hits. Every state ends at rest.</summary>
public sealed class LuPuzzleCameraAnimator : LuStateAnimator<LuPuzzleCameraAnimator.AnimationState>
{
    [FromTemplate]
    public ZoPlayableAnimationData StopShaking, HammerImpact, ReelBlastImpact, HorizontalRocketLaunch, VerticalRocketLaunch, DynamiteLaunch,
        WideHorizontalLaunch, WideVerticalLaunch, WideDynamiteLaunch, PlusLaunch, WidePlusLaunch, SuperwildDetonate;

    public enum AnimationState
    {
        /// <summary>
        /// The names and their order equal those of the animation fields above, so change both
        /// lists together.
        /// </summary>
        StopShaking, HammerImpact, ReelBlastImpact, HorizontalRocketLaunch, VerticalRocketLaunch, DynamiteLaunch,
        WideHorizontalLaunch, WideVerticalLaunch, WideDynamiteLaunch, PlusLaunch, WidePlusLaunch, SuperwildDetonate,
    }

    protected override void DoAwake()
    {
        base.DoAwake();
        if (Object.Get<ZoSlider>() is null)
            Object.Add<ZoSlider>();
    }
}
