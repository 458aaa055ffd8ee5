using System.Numerics;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Flies its object to a place, each time on one of several ways.</summary>
public sealed class LuMultiPathAnimator : LuFlightAnimator<LuMultiPathAnimator.AnimationState>
{
    [FromTemplate] public List<ZoSliderSettings> Paths = [];
    [FromTemplate] public ZoPlayableAnimationData Forming, Flying, Arrived;
    [FromTemplate] public ZoAudioClip? FormingAudio, FlyingAudio, ArrivedAudio;

    public enum AnimationState { Forming, Flying, Arrived }

    /// <summary>The answer is done when it is there.</summary>
    public ZoYieldInstruction AnimateTo(Vector3 destination) => Fly(destination);

    protected override void ChooseWay()
    {
        ZoAssert.IsNotNullOrEmpty(Paths);
        if (Paths.Count > 0)
            MasterSlider!.ApplySettings(Paths[Host.Random.Next(Paths.Count)]);
    }

    protected override void OnStateWanted(AnimationState state, ZoPlayableAnimation animation)
    {
        if (state == AnimationState.Flying)
            animation.FitTo(MasterSlider!.GetRemainingSlideTime());
    }

    protected override IEnumerator<ZoYieldInstruction?> UpdateArc()
    {
        StartState(AnimationState.Forming, 0f).Dispose();
        SlideTo(Destination);
        StartState(AnimationState.Flying, 0f).Dispose();
        while (MasterSlider!.IsSliding())
            yield return ZoYield.Continue;
    }
}
