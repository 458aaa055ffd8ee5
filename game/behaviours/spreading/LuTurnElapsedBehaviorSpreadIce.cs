/*
 * Queues a piece of ice for a stage after the move, so that OnTurnElapsed itself returns null. The
 * SpreadIce callback then gives the queued pieces to SpreadStage in one call, which lets them
 * share its budgets.
 */
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Behaviours;

/// <summary>Ice grows over neighbouring gems and thickens neighbouring ice.</summary>
public sealed class LuTurnElapsedBehaviorSpreadIce : ILuTurnElapsedBehavior
{
    /// <summary>
    /// Ice makers count as sources too, so their own speeds apply here.
    /// </summary>
    private static readonly SpreadStage _stage =
        new(Spreader.Ice, LuTagSet.Of(Tag.Ice, Tag.IceMaker), LuMoveResultsStateEntry.Reason.SpreadIce);

    public sealed record SpreadIceData(LuGemPiece Piece, LuBoard Board, ZoPointInt3d Position) : ActingPiece(Piece, Board, Position);

    public LuMoveResults? OnTurnElapsed(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece actingPiece, LuGameLogic logic)
    {
        logic.SchedulePostMoveAction(LuGameLogic.PostMoveStage.SpreadIce, SpreadIce, actingPiece, new SpreadIceData(actingPiece, board, position));
        return null;
    }

    public LuMoveResults? SpreadIce(List<object> parameters, LuGameLogic logic) => _stage.Run(parameters, logic);
}
