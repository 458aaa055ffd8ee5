/*
 * Runs the countdown of chomper pieces and, when a count is at zero, destroys all that lies in
 * layer 0 at the chomper's X and Y. OnTurnElapsed eats nothing itself: it schedules Chomp with the
 * piece and its position, then passes the turn on to the piece beneath. Chomp later works through
 * the scheduled entries and gathers their results under one root.
 */
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using ActivatingReason = Lumbrel.Rules.LuMoveResultsGemPieceActivating.Reason;

namespace Lumbrel.Behaviours;

/// <summary>A chomper counts down and then eats all pieces above it.</summary>
public sealed class LuTurnElapsedBehaviorChomp : ILuTurnElapsedBehavior
{
    public sealed record ChompData(LuGemPiece Piece, LuBoard Board, ZoPointInt3d Position) : ActingPiece(Piece, Board, Position);

    public LuMoveResults? OnTurnElapsed(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece actingPiece, LuGameLogic logic)
    {
        logic.SchedulePostMoveAction(LuGameLogic.PostMoveStage.Chomp, Chomp, actingPiece, new ChompData(actingPiece, board, position));
        return TurnOver.PassToPieceBelow(actingPiece, ownerGroup, position, board, logic);
    }

    public LuMoveResults? Chomp(List<object> parameters, LuGameLogic logic)
    {
        LuMoveResults root = LuMoveResultsStateEntry.GetFromPool(0f, LuMoveResultsStateEntry.Reason.RunningChompers);
        foreach (ChompData acting in parameters)
        {
            var chomper = acting.Piece;
            // A negative counter keeps the chomper idle. One that has left its recorded position
            // is skipped too, and its counter stays as it is.
            if (chomper.TimeUntilAction < 0 || acting.FindGroup() is not { } group)
                continue;

            bool isHungry = chomper.TimeUntilAction == 0;
            LuMoveResults activating = LuMoveResultsGemPieceActivating.GetFromPool(0f,
                isHungry ? ActivatingReason.Chomping : ActivatingReason.PreparingToChomp, acting.Position, chomper, group);
            if (isHungry)
                Eat(new ZoPointInt3d(acting.Position.X, acting.Position.Y, 0), acting.Board, logic, activating);
            // With a ResetTime of 2 the counter runs 2, 1, 0, so the chomper eats in every third
            // call.
            chomper.TimeUntilAction = isHungry ? chomper.ResetTime : chomper.TimeUntilAction - 1;
            root.AddResultingAction(activating);
        }

        if (root.GetNumberOfResultingActions() > 0)
            return root;
        root.Dispose();
        return null;
    }

    private static void Eat(ZoPointInt3d square, LuBoard board, LuGameLogic logic, LuMoveResults chomping)
    {
        var victim = board.GetGemAt(square);
        if (victim is null)
            return;

        // The loop ends because RemovePiece takes off the topmost piece each time. OnChomped and
        // the results come first, while the piece is still in its group.
        while (victim.GetTopmostPiece() is { } piece)
        {
            LuMoveResults destroyed = LuMoveResultsGemPieceDestroyed.GetFromPool(0f,
                LuMoveResultsGemPieceDestroyed.Reason.Chomped, square, piece, victim, null);
            destroyed.AddIfAny(victim.OnChomped(square, board));
            chomping.AddResultingAction(destroyed);
            logic.PostMoveSourceDestroyed(piece);
            victim.RemovePiece(piece);
        }
        board.RemoveGemAt(square);
    }
}
