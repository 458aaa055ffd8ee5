/*
 * Lets makers push their kind into neighbouring squares, without the random draws and budgets of
 * SpreadStage. Run filters makers and squares; Push then strengthens an obstacle that is already
 * there or places a new one. Everything is recorded under one root result, which is returned even
 * when it is empty.
 */
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Behaviours;

/// <summary>All makers of one spreading kind act between turns, each on every neighbour that allows it.</summary>
internal sealed class MakerStage(Spreader spreader, LuMoveResultsStateEntry.Reason reason)
{
    public LuMoveResults Run(List<object> actingPieces, LuGameLogic logic)
    {
        LuMoveResults root = LuMoveResultsStateEntry.GetFromPool(0f, reason);
        foreach (ActingPiece acting in actingPieces)
        {
            // The position was stored when the turn elapsed, so the maker may be gone by now.
            if (acting.FindGroup() is null)
                continue;
            // A pause costs one run: the flag is cleared and the maker acts again next time.
            if (acting.Piece.Paused)
            {
                acting.Piece.Paused = false;
                continue;
            }

            foreach (var side in Spreader.Sides)
            {
                var target = acting.Position + side;
                if (Spreader.CanReach(target, logic.Board))
                    Push(acting.Piece, target, logic, root);
            }
        }
        return root;
    }

    private void Push(LuGemPiece maker, ZoPointInt3d target, LuGameLogic logic, LuMoveResults root)
    {
        var group = logic.Board.GetGemAt(target);
        // An empty square has no group that could refuse.
        if (group is not null && !group.OnCanSpread(maker))
            return;

        // New pieces don't get tougher again when the kind itself spreads in the same turn.
        if (group?.FirstWith(spreader.Mark) is not null)
        {
            spreader.Strengthen(group, target, maker, root)?.AddTag(Tag.JustMade);
            return;
        }
        var piece = spreader.MakePiece(maker.SpreadSpeed, maker.IntensificationSpeed, maker.ResidualSpread, maker.ResidualIntensification);
        piece.AddTag(Tag.JustMade);
        spreader.TakeSquare(piece, target, maker, logic, root);
    }
}
