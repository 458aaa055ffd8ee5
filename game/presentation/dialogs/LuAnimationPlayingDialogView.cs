using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>A dialog that plays an animation and needs no answer.</summary>
public class LuAnimationPlayingDialogView : ZoSceneView
{
    public const string MainClipName = "Main Clip";

    [FromTemplate] public ZoPlayableAnimationData MainAnimation;
    [FromTemplate] private ZoInvisibleButton? _dismissEarlyButton;

    private ZoPlayableAnimator _animator = null!;

    public IZoButton? DismissEarlyButton => _dismissEarlyButton;

    public ZoYieldInstruction PlayMainAnimation() => _animator.StartAnimation(MainClipName, startDelay: 0f, setFirstFrameImmediately: true);

    /// <summary>Ends the animation at its last frame.</summary>
    public void StopMainAnimation() => _animator.StopActiveAnimation(setToEnd: true);

    protected override void DoAwake()
    {
        _animator = Object.Get<ZoPlayableAnimator>() ?? Object.Add<ZoPlayableAnimator>();
        _animator.AddOrNothing(MainClipName, MainAnimation, "");
        if (_dismissEarlyButton is not null)
            RegisterButton(_dismissEarlyButton);
    }
}
