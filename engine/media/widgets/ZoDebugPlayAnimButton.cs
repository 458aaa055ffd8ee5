using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>Lets a developer play an animation by hand. In the game its object is removed when it wakes.</summary>
public sealed class ZoDebugPlayAnimButton : ZoButton
{
    [FromTemplate, AnimationOptional] public ZoPlayableAnimationData Anim;
    [FromTemplate] private ZoPlayableAnimator? _playableAnimator = null;

    protected override void OnWake() => Object.Destroy();
}
