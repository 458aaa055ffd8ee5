/*
 * Reports every piece of the covered group as destroyed and then puts the shot group on the board
 * at that position, without adding score or running the pieces' own behaviours.
 */
using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>A shot gem replaces everything in the square.</summary>
public sealed class LuCoveredBehaviorRemoveGroup : ILuCoveredBehavior
{
    public LuMoveResults? OnCovered(LuGemGroup ownerGroup, LuGemPiece controllingPiece, LuGemGroup coveringGroup, LuBoard board,
        ZoPointInt3d position)
    {
        LuMoveResults root = LuMoveResultsStateEntry.GetFromPool(0f, LuMoveResultsStateEntry.Reason.CoveringGem);
        var square = new ZoPointInt3d(position.X, position.Y, 0);
        // The pieces are reported but stay in ownerGroup, so the list doesn't change while the
        // loop walks through it.
        foreach (var piece in ownerGroup.Pieces)
        {
            root.AddResultingAction(LuMoveResultsGemPieceDestroyed.GetFromPool(0f,
                LuMoveResultsGemPieceDestroyed.Reason.Covered, square, piece, ownerGroup, coveringGroup));
        }
        board.InsertGemAt(coveringGroup, position);
        return root;
    }
}
