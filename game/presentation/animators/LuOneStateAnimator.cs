using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Plays its one animation.</summary>
public sealed class LuOneStateAnimator : ZoPlayableAnimator
{
    [FromTemplate] public string AnimationName = "Animation";
    [FromTemplate] public ZoPlayableAnimationData Animation;

    /// <summary>For whoever starts the animation to play.</summary>
    [FromTemplate] public ZoAudioClip? AudioClip;

    private ZoPlayableAnimation _instantiatedAnimation;

    public ZoYieldInstruction StartAnimation(float startDelay) => StartAnimation(_instantiatedAnimation, startDelay, setFirstFrameImmediately: startDelay <= 0f);

    protected override void DoAwake()
    {
        base.DoAwake();
        _instantiatedAnimation = this.AddOrNothing(AnimationName, Animation, "Animation");
    }
}
