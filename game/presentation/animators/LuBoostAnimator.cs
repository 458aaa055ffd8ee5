using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Shows announcements over the board: the boosts at the start of a level, a free spin, and the result.</summary>
public sealed class LuBoostAnimator : LuStateAnimator<LuBoostAnimator.AnimationState>
{
    [FromTemplate] public ZoPlayableAnimationData StartBurst, StartSuperwild, DoubleLaser, StartBomb, StartRockets, FreeSpin, GameOver, VictoryMode, VictoryModeCleanup, UndoVictoryMode;

    [FromTemplate]
    public ZoAudioClip? StartBurstAudio, StartSuperwildAudio, DoubleLaserAudio, StartBombAudio, StartRocketsAudio, FreeSpinAudio, GameOverAudio, VictoryModeAudio,
        VictoryModeCleanupAudio, UndoVictoryModeAudio;

    public enum AnimationState
    {
        StartBurst, StartSuperwild, DoubleLaser, StartBomb, StartRockets, FreeSpin, GameOver, VictoryMode, VictoryModeCleanup, UndoVictoryMode,
    }
}
