/*
 * Lets frog makers count down and put a golden frog into their column. OnTurnElapsed schedules
 * SpawnFrog, which handles the makers together, while FindSquare and FrogLanding choose the square
 * and make the frog. TimeUntilAction holds the maker's state: above zero it counts down, at zero a
 * square is sought, and below zero the maker waits. MakeFrog sets it below zero, so no second frog
 * follows until the counter is set anew.
 */
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Behaviours;

/// <summary>A frog maker counts down and then puts a golden frog into the first free square of its column, from its own upwards.</summary>
public sealed class LuTurnElapsedBehaviorSpawnFrogs : ILuTurnElapsedBehavior
{
    private const float SecondsBetweenFrogs = 0.1f;

    private static readonly LuTagSet _frogOrMissingOrTappable = LuTagSet.Of(Tag.GoldenFrog, Tag.Tappable, Tag.MissingSquare);

    public sealed record SpawnFrogData(LuGemPiece Piece, LuBoard Board, ZoPointInt3d Position) : ActingPiece(Piece, Board, Position);

    public LuMoveResults? OnTurnElapsed(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece actingPiece, LuGameLogic logic)
    {
        logic.SchedulePostMoveAction(LuGameLogic.PostMoveStage.SpawnFrog, SpawnFrog, actingPiece, new SpawnFrogData(actingPiece, board, position));
        return TurnOver.PassToPieceBelow(actingPiece, ownerGroup, position, board, logic);
    }

    public LuMoveResults? SpawnFrog(List<object> parameters, LuGameLogic logic)
    {
        LuMoveResults root = LuMoveResultsStateEntry.GetFromPool(0f, LuMoveResultsStateEntry.Reason.SpawnFrogs);
        int frogs = 0;
        foreach (SpawnFrogData acting in parameters)
        {
            if (acting.FindGroup() is null)
                continue;

            var maker = acting.Piece;
            // A counter of 2 takes two calls to reach 0, and the frog comes in the third at the
            // earliest.
            if (maker.TimeUntilAction > 0)
            {
                maker.TimeUntilAction--;
                continue;
            }
            // If no square is free, the counter stays at 0 and the maker tries again the next
            // time.
            if (maker.TimeUntilAction < 0 || FindSquare(acting) is not { } square)
                continue;

            // The delay grows with the frogs made, not with the makers visited, so the third frog
            // comes after 0.2 seconds.
            root.AddResultingAction(FrogLanding.MakeFrog(maker, acting.Board.GetGemAt(square)!, square, frogs * SecondsBetweenFrogs));
            frogs++;
        }

        if (root.GetNumberOfResultingActions() > 0)
            return root;
        root.Dispose();
        return null;
    }

    private static ZoPointInt3d? FindSquare(SpawnFrogData maker)
    {
        for (int y = maker.Position.Y; y >= 0; y--)
        {
            var square = new ZoPointInt3d(maker.Position.X, y, 0);
            if (maker.Board.GetGemAt(square) is { } group && FrogLanding.IsFree(group, _frogOrMissingOrTappable))
                return square;
        }
        return null;
    }
}
