using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Shows the lines of a level's score one after another.</summary>
public sealed class LuRollupAnimator : LuStateAnimator<LuRollupAnimator.AnimationState>
{
    [FromTemplate] public ZoAudioClip? OnDialogInAudio, OnDialogLandAudio;

    [FromTemplate]
    public ZoPlayableAnimationData ShowingGemScore, ShowingSpinScore, ShowingTimeScore, ShowingVictoryScore, ShowingExtraDealScore, ShowingTotalScore,
        ShowingRecordBadge;

    [FromTemplate]
    public ZoAudioClip? ShowingGemScoreAudio, ShowingSpinScoreAudio, ShowingTimeScoreAudio, ShowingVictoryScoreAudio, ShowingExtraDealScoreAudio,
        ShowingTotalScoreAudio, ShowingRecordBadgeAudio;

    public enum AnimationState
    {
        ShowingGemScore,
        ShowingSpinScore,
        ShowingTimeScore,
        ShowingVictoryScore,
        [LuState(Name = "ShowingExtraDeal", Caption = "ShowingExtraDeal")] ShowingExtraDealScore,
        ShowingTotalScore,
        ShowingRecordBadge,
    }
}
