/*
 * Queues an ice maker for a stage after the move instead of acting at once. OnTurnElapsed only
 * schedules, so it returns null; the IceMaker callback then hands the queued makers to MakerStage
 * together.
 */
using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>Pushes ice into all four neighbouring squares, every turn.</summary>
public sealed class LuTurnElapsedBehaviorIceMaker : ILuTurnElapsedBehavior
{
    private static readonly MakerStage _stage = new(Spreader.Ice, LuMoveResultsStateEntry.Reason.IceMaker);

    public sealed record IceMakerData(LuGemPiece Piece, LuBoard Board, ZoPointInt3d Position) : ActingPiece(Piece, Board, Position);

    public LuMoveResults? OnTurnElapsed(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece actingPiece, LuGameLogic logic)
    {
        logic.SchedulePostMoveAction(LuGameLogic.PostMoveStage.IceMaker, IceMaker, actingPiece, new IceMakerData(actingPiece, board, position));
        return null;
    }

    /// <summary>
    /// The list must hold ActingPiece records, because the stage casts each entry.
    /// </summary>
    public LuMoveResults? IceMaker(List<object> parameters, LuGameLogic logic) => _stage.Run(parameters, logic);
}
