using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>A rocket that a burst sends across the board.</summary>
public sealed class LuRocketAnimator : LuStateAnimator<LuRocketAnimator.AnimationState>
{
    [FromTemplate] public ZoSlider MasterSlider = null!;

    /// <summary>The distance of its flight in squares.</summary>
    [FromTemplate] public float TravelDistance = 10f;

    [FromTemplate] public ZoPlayableAnimationData Created, Flying, Impact, Blocked;
    [FromTemplate] public ZoAudioClip? CreatedAudio, FlyingAudio, ImpactAudio, BlockedAudio;

    public enum AnimationState { Created, Flying, Impact, Blocked }

    protected override void DoAwake()
    {
        base.DoAwake();
        ZoAssert.AssertIsNotNull(MasterSlider, context: this);
        MasterSlider.EaseIn = MasterSlider.EaseOut = false;
    }
}
