/*
 * Adds a pattern request to the queue that the logic keeps for the phase, if the logic accepts it;
 * the pattern itself is not applied here.
 */
using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Data;

/// <summary>Queues a pattern of the level for the board or the reels until its phase is reached.</summary>
public sealed class LuEventPayloadQueuePattern(
    string patternName,
    LuEventPayloadQueuePattern.Phase phase,
    ZoPointInt2d offset,
    ZoPointInt2d boardSlideDistance,
    LuEventPayloadQueuePattern.TargetBoardType targetBoard,
    float animationTime,
    bool easeIn,
    bool easeOut) : LuEventPayload
{
    public enum Phase { LevelStart, BeforePieceDrop, WaitForAction }

    public enum TargetBoardType { MainBoard, Reels }

    public override void Run(LuMoveResults resultsToAppendTo, string eventName, LuGameLogic logic)
    {
        // The logic decides by payload and event name, and a refusal queues nothing.
        if (!logic.TakesPatternFrom(this, eventName))
            return;
        // Board and reels are taken from the logic passed in, so a payload shared by look-ahead
        // copies targets the copy that runs it.
        var board = targetBoard == TargetBoardType.Reels ? logic.Reels : logic.Board;
        var queue = phase switch
        {
            Phase.LevelStart => logic.QueuedPatterns_LevelStart,
            Phase.BeforePieceDrop => logic.QueuedPatterns_BeforePieceDrop,
            Phase.WaitForAction => logic.QueuedPatterns_WaitForAction,
            _ => null,
        };
        // An undefined phase has no queue and is skipped.
        queue?.Add(new LuGameLogic.QueuedPattern(patternName, offset, boardSlideDistance, board, animationTime, easeIn, easeOut));
    }
}
