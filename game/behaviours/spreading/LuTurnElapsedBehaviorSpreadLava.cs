/*
 * Queues a piece of lava for a stage after the move, so that OnTurnElapsed itself returns null.
 * The SpreadLava callback then gives the queued pieces to SpreadStage in one call, which lets them
 * share its budgets.
 */
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Behaviours;

/// <summary>Lava burns up neighbouring squares and thickens neighbouring lava.</summary>
public sealed class LuTurnElapsedBehaviorSpreadLava : ILuTurnElapsedBehavior
{
    /// <summary>
    /// Only Lava is a source tag; a lava maker's speeds are not read here.
    /// </summary>
    private static readonly SpreadStage _stage =
        new(Spreader.Lava, LuTagSet.Of(Tag.Lava), LuMoveResultsStateEntry.Reason.SpreadLava);

    public sealed record SpreadLavaData(LuGemPiece Piece, LuBoard Board, ZoPointInt3d Position) : ActingPiece(Piece, Board, Position);

    public LuMoveResults? OnTurnElapsed(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece actingPiece, LuGameLogic logic)
    {
        logic.SchedulePostMoveAction(LuGameLogic.PostMoveStage.SpreadLava, SpreadLava, actingPiece, new SpreadLavaData(actingPiece, board, position));
        return null;
    }

    public LuMoveResults? SpreadLava(List<object> parameters, LuGameLogic logic) => _stage.Run(parameters, logic);
}
