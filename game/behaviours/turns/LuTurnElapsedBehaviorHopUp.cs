/*
 * Moves golden frogs up to the next free square of their column and takes those without one off
 * the board. OnTurnElapsed schedules HopUp, which sorts the frogs by their current row and calls
 * Hop for them in turn. The order from the top down matters: a frog bars its square to others, so
 * the upper one has to leave before the lower one looks for a landing.
 */
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Behaviours;

/// <summary>Golden frogs hop up their columns, one after another from the top, and out over the upper edge.</summary>
public sealed class LuTurnElapsedBehaviorHopUp : ILuTurnElapsedBehavior
{
    public const float TimeBetweenHops = 0.1f;

    /// <summary>
    /// A piece with one of these tags bars the square unless an opaque piece without them lies
    /// above it. The frog then tries the next square up.
    /// </summary>
    private static readonly LuTagSet _hopOver = LuTagSet.Of(Tag.Invincible, Tag.Tappable, Tag.GoldenFrog);

    public sealed record HopUpData(LuGemPiece Piece, LuBoard Board, ZoPointInt3d Position) : ActingPiece(Piece, Board, Position);

    public LuMoveResults? OnTurnElapsed(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece actingPiece, LuGameLogic logic)
    {
        logic.SchedulePostMoveAction(LuGameLogic.PostMoveStage.HopUp, HopUp, actingPiece, new HopUpData(actingPiece, board, position));
        return TurnOver.PassToPieceBelow(actingPiece, ownerGroup, position, board, logic);
    }

    public LuMoveResults? HopUp(List<object> parameters, LuGameLogic logic)
    {
        LuMoveResults root = LuMoveResultsStateEntry.GetFromPool(0f, LuMoveResultsStateEntry.Reason.HopFrogs);
        var frogs = FindFrogs(parameters);
        for (int i = 0; i < frogs.Count; i++)
            Hop(frogs[i], i * TimeBetweenHops, root);
        return root;
    }

    /// <summary>The current positions of the frogs, from the top row down.</summary>
    private static List<HopUpData> FindFrogs(List<object> parameters)
    {
        var frogs = new List<HopUpData>();
        foreach (HopUpData acting in parameters)
        {
            // A frog that is no longer at its recorded position is searched for on the board, so
            // it still hops after a fall.
            var frog = acting.FindGroup() is null ? acting with { Position = acting.Board.FindGemPiece(acting.Piece) } : acting;
            if (!frog.Board.IsPointOnBoard(frog.Position))
                continue;

            // Frogs of one row keep their order.
            int index = frogs.FindIndex(other => other.Position.Y > frog.Position.Y);
            // FindIndex gives -1 when no listed frog is further down, and the frog goes to the
            // end. Rows 5, 2, 5 become 2, 5, 5.
            frogs.Insert(index < 0 ? frogs.Count : index, frog);
        }
        return frogs;
    }

    private static void Hop(HopUpData acting, float delay, LuMoveResults root)
    {
        var frog = acting.Piece;
        var board = acting.Board;
        var from = board.GetGemAt(acting.Position)!;
        LuMoveResults? resetMaker = null;
        if (FindLanding(acting.Position, board) is { } landing)
        {
            var to = board.GetGemAt(landing)!;
            to.AddPiece(frog);
            root.AddResultingAction(LuMoveResultsGemPieceCreated.GetFromPool(delay,
                LuMoveResultsGemPieceCreated.Reason.HopOn, landing, frog, to, 0, null));
        }
        else
        {
            // Without a landing the frog leaves the board, so its owner is told. The result is
            // kept until the frog's departure is reported.
            resetMaker = LinkedGem.NotifyOwner(frog, board);
        }

        // The frog joins its new group before it leaves the old one. A hop is therefore reported
        // as a creation and a destruction with the same delay.
        from.RemovePiece(frog);
        Destruction.RemoveIfEmpty(from, acting.Position, board);
        LuMoveResults left = LuMoveResultsGemPieceDestroyed.GetFromPool(delay,
            LuMoveResultsGemPieceDestroyed.Reason.HopAway, acting.Position, frog, from, null);
        left.AddIfAny(resetMaker);
        root.AddResultingAction(left);
    }

    private static ZoPointInt3d? FindLanding(ZoPointInt3d from, LuBoard board)
    {
        // The search starts one square above the frog and may pass several squares. A square
        // without a group is no landing.
        for (var square = from + ZoPointInt3d.Up; board.IsPointOnBoard(square); square += ZoPointInt3d.Up)
        {
            if (board.GetGemAt(square) is { } group && FrogLanding.IsFree(group, _hopOver))
                return square;
        }
        return null;
    }
}
