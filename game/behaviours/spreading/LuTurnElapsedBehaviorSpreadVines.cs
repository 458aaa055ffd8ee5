/*
 * Queues vines or a vine maker for a stage after the move, so that OnTurnElapsed itself returns
 * null. The SpreadVines callback then gives the queued pieces to SpreadStage in one call, which
 * lets them share its budgets.
 */
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Behaviours;

/// <summary>Vines, and their makers, grow over neighbouring gems and thicken neighbouring vines.</summary>
public sealed class LuTurnElapsedBehaviorSpreadVines : ILuTurnElapsedBehavior
{
    /// <summary>
    /// Vine makers count as sources too, so their own speeds apply here.
    /// </summary>
    private static readonly SpreadStage _stage =
        new(Spreader.Vines, LuTagSet.Of(Tag.Vines, Tag.VineMaker), LuMoveResultsStateEntry.Reason.SpreadVines);

    public sealed record SpreadVinesData(LuGemPiece Piece, LuBoard Board, ZoPointInt3d Position) : ActingPiece(Piece, Board, Position);

    public LuMoveResults? OnTurnElapsed(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece actingPiece, LuGameLogic logic)
    {
        logic.SchedulePostMoveAction(LuGameLogic.PostMoveStage.SpreadVines, SpreadVines, actingPiece, new SpreadVinesData(actingPiece, board, position));
        return null;
    }

    public LuMoveResults? SpreadVines(List<object> parameters, LuGameLogic logic) => _stage.Run(parameters, logic);
}
