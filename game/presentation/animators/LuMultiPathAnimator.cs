using System.Numerics;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Moves its object to a destination, each time on one of several paths.</summary>
public sealed class LuMultiPathAnimator : LuFlightAnimator<LuMultiPathAnimator.AnimationState>
{
    [FromTemplate] public List<ZoSliderSettings> Paths = [];
    [FromTemplate] public ZoPlayableAnimationData Forming, Flying, Arrived;
    [FromTemplate] public ZoAudioClip? FormingAudio, FlyingAudio, ArrivedAudio;

    public enum AnimationState { Forming, Flying, Arrived }

    /// <summary>Starts the flight. The returned instruction is done on arrival.</summary>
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

    protected override IEnumerator<ZoYieldInstruction?> UpdateArc(Vector3 destination)
    {
        StartState(AnimationState.Forming, 0f).Forget();
        SlideTo(destination);
        StartState(AnimationState.Flying, 0f).Forget();
        while (MasterSlider!.IsSliding())
            yield return ZoYield.Continue;
    }
}
