using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Shows a goal large in the middle of the screen for a moment.</summary>
public class LuGoalFlashDialog : LuAnimationPlayingDialogView
{
    [FromTemplate] public LuGoalList GoalList = null!;
    [FromTemplate] private ZoAudioClip _dialogShownAudio = null!;

    /// <summary>Takes the presses beside the dialog. It belongs to another object, because it lies behind other buttons.</summary>
    [FromTemplate] private ZoInvisibleButton? _aroundCard;

    public ZoAudioClip DialogShownAudio
    {
        get
        {
            ZoAssert.AssertIsNotNull(_dialogShownAudio);
            return _dialogShownAudio;
        }
    }

    protected override void DoAwake()
    {
        base.DoAwake();
        if (_aroundCard is not null)
            RegisterButton(_aroundCard);
    }

    protected override void OnSwitchedOn() => _aroundCard?.Object.Active = true;

    protected override void OnSwitchedOff() => _aroundCard?.Object.Active = false;
}
