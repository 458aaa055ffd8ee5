using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>Lets a developer play an animation by hand; in the game its object vanishes as it wakes.</summary>
public sealed class ZoDebugPlayAnimButton : ZoButton
{
    [FromTemplate, AnimationOptional] public ZoPlayableAnimationData Anim;
    [FromTemplate] private ZoPlayableAnimator? _playableAnimator = null;

    protected override void OnWake() => Object.Destroy();
}
