/*
 * Pauses the spreading pieces, runs the optional next behaviour and hangs the reported pauses
 * under its result.
 */
using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>A chomped spreading piece holds back every piece of its kind for a turn.</summary>
public sealed class LuChompedBehaviorStopSpread(LuGemPiece.Tag spreaderTag, ILuChompedBehavior? nextBehaviorToRun, bool addStunResults)
    : ILuChompedBehavior
{
    public LuMoveResults? OnChomped(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece chompedPiece)
    {
        var stunned = SpreadPause.PauseAll(board, spreaderTag, chompedPiece, addStunResults);
        // A missing next behaviour and one that returns null both end in a placeholder entry, so
        // the pauses have a parent and the caller gets a result in either case.
        var result = nextBehaviorToRun?.OnChomped(ownerGroup, position, board, chompedPiece)
            ?? LuMoveResultsStateEntry.GetFromPool(0f, LuMoveResultsStateEntry.Reason.PlaceHolder);
        foreach (var stun in stunned ?? [])
            result.AddResultingAction(stun);
        return result;
    }
}
