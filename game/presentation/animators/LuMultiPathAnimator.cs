using System.Numerics;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Flies its object to a place, each time on one of several ways.</summary>
public sealed class LuMultiPathAnimator : LuStateAnimator<LuMultiPathAnimator.AnimationState>
{
    [FromTemplate] public ZoSlider? MasterSlider;
    [FromTemplate] public List<ZoSliderSettings> Paths = [];
    [FromTemplate] public ZoPlayableAnimationData Forming, Flying, Arrived;
    [FromTemplate] public ZoAudioClip? FormingAudio, FlyingAudio, ArrivedAudio;

    private Vector3 _destination;

    public enum AnimationState { Forming, Flying, Arrived }

    /// <summary>The answer is done when it is there.</summary>
    public ZoYieldInstruction AnimateTo(Vector3 destination)
    {
        _destination = destination;
        return ZoYield.WaitForLoop(UpdateArc, "Update Arc");
    }

    /// <summary>Sets off on a way drawn at random and answers the seconds that it takes.</summary>
    public float SlideTo(Vector3 destination)
    {
        ZoAssert.IsNotNullOrEmpty(Paths);
        if (Paths.Count > 0)
            MasterSlider!.ApplySettings(Paths[Host.Random.Next(Paths.Count)]);
        MasterSlider!.SlideTo(destination.X, destination.Y);
        return MasterSlider.GetRemainingSlideTime();
    }

    protected override void DoAwake()
    {
        base.DoAwake();
        MasterSlider ??= Object.Get<ZoSlider>() ?? Object.Add<ZoSlider>();
    }

    protected override void OnStateWanted(AnimationState state, ZoPlayableAnimation animation)
    {
        if (state == AnimationState.Flying)
            animation.FitTo(MasterSlider!.GetRemainingSlideTime());
    }

    private IEnumerator<ZoYieldInstruction?> UpdateArc()
    {
        StartState(AnimationState.Forming, 0f).Dispose();
        SlideTo(_destination);
        StartState(AnimationState.Flying, 0f).Dispose();
        while (MasterSlider!.IsSliding())
            yield return ZoYield.Continue;
    }
}
