using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Animates the number of remaining spins. "Last spin" means that there are none left.</summary>
public sealed class LuSpinCountAnimator : LuStateAnimator<LuSpinCountAnimator.AnimationState>
{
    [FromTemplate] public ZoPlayableAnimationData PresentMoves, UsedMove, OneSpinLeftWarningIn, LastSpinWarningIn, ContinueToken, ConvertEndGame;

    /// <summary>These continue until the count changes.</summary>
    [FromTemplate, MayLoop] public ZoPlayableAnimationData Idle, OneSpinLeftWarningIdle, LastSpinWarningIdle;

    [FromTemplate]
    public ZoAudioClip? IdleAudio, PresentMovesAudio, UsedMoveAudio, OneSpinLeftWarningInAudio, OneSpinLeftWarningIdleAudio,
        LastSpinWarningInAudio, LastSpinIdleAudio, ContinueTokenAudio, ConvertEndGameAudio;

    public enum AnimationState
    {
        Idle,
        [LuState(Caption = "Present Moves")] PresentMoves,
        [LuState(Caption = "Used Move")] UsedMove,
        [LuState(Caption = "Getting Low Warning In")] LastSpinWarningIn,
        [LuState(Caption = "Getting Low Warning Idle", Audio = nameof(LastSpinIdleAudio))] LastSpinWarningIdle,
        [LuState(Caption = "One Move Left Warning In")] OneSpinLeftWarningIn,
        [LuState(Caption = "One Move Left Warning Idle")] OneSpinLeftWarningIdle,
        ContinueToken,
        ConvertEndGame,
    }
}
