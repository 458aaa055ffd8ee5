using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Plays a single animation.</summary>
public sealed class LuOneStateAnimator : ZoPlayableAnimator
{
    [FromTemplate] public string AnimationName = "Animation";
    [FromTemplate] public ZoPlayableAnimationData Animation;

    /// <summary>The sound, which has to be played by the code that starts the animation.</summary>
    [FromTemplate] public ZoAudioClip? AudioClip;

    private ZoPlayableAnimation _instantiatedAnimation;

    public ZoYieldInstruction StartAnimation(float startDelay) => StartAnimation(_instantiatedAnimation, startDelay, setFirstFrameImmediately: startDelay <= 0f);

    protected override void DoAwake()
    {
        base.DoAwake();
        _instantiatedAnimation = this.AddOrNothing(AnimationName, Animation, "Animation");
    }
}
