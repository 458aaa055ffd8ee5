using System.Numerics;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Throws a coin up and then moves it from its fall to a destination.</summary>
public sealed class LuGoldCoinAnimator : LuFlightAnimator<LuGoldCoinAnimator.AnimationState>
{
    [FromTemplate] public ZoSliderSettings SpinsSliderSettings = null!;

    /// <summary>The maximum horizontal speed of the throw. The value is random, to the left or right.</summary>
    [FromTemplate] private float _xInitialVelocity;

    [FromTemplate] private float _yInitialVelocity;
    [FromTemplate] private float _gravity;

    /// <summary>The time in seconds until the coin turns to its destination.</summary>
    [FromTemplate] private float _duration;

    [FromTemplate] public ZoPlayableAnimationData Arcing, Flying, Arrived;
    [FromTemplate] public ZoAudioClip? ArcingAudio, FlyingAudio, ArrivedAudio;

    public enum AnimationState { Arcing, Flying, Arrived }

    /// <summary>Starts the flight. The returned instruction is done when the coin has arrived.</summary>
    public ZoYieldInstruction ArcAndSlideTo(Vector3 destination) => Fly(destination);

    protected override void ChooseWay() => MasterSlider!.ApplySettings(SpinsSliderSettings);

    protected override void OnStateWanted(AnimationState state, ZoPlayableAnimation animation)
    {
        if (state != AnimationState.Arrived)
            animation.FitTo(state == AnimationState.Arcing ? _duration : MasterSlider!.GetRemainingSlideTime());
    }

    protected override IEnumerator<ZoYieldInstruction?> UpdateArc(Vector3 destination)
    {
        StartState(AnimationState.Arcing, 0f).Forget();
        var velocity = new Vector2(Host.Random.NextSingle(-_xInitialVelocity, _xInitialVelocity), _yInitialVelocity);
        for (float remaining = _duration; remaining > 0f; remaining -= Host.Clock.Delta)
        {
            var step = velocity * Host.Clock.Delta;
            Transform.LocalPosition += Vector3.Transform(new Vector3(step, 0f), Transform.LocalRotation);
            velocity.Y -= _gravity * Host.Clock.Delta;
            yield return ZoYield.Continue;
        }

        SlideTo(destination);
        StartState(AnimationState.Flying, 0f).Forget();
        while (MasterSlider!.IsSliding())
            yield return ZoYield.Continue;
        yield return StartState(AnimationState.Arrived, 0f);
    }
}
