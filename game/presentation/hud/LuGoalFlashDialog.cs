using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Shows a goal large in the middle of the screen for a moment.</summary>
public class LuGoalFlashDialog : LuAnimationPlayingDialogView
{
    [FromTemplate] public LuGoalList GoalList = null!;
    [FromTemplate] private ZoAudioClip _dialogShownAudio = null!;

    public ZoAudioClip DialogShownAudio
    {
        get
        {
            ZoAssert.AssertIsNotNull(_dialogShownAudio);
            return _dialogShownAudio;
        }
    }
}
