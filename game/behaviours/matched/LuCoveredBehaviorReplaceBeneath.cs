/*
 * Keeps the piece at index 0, destroys the ones beneath it and moves the shot gem's pieces into
 * their place, with all steps reported under one root.
 */
using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>A shot gem slips under a ring and replaces the gem there.</summary>
public sealed class LuCoveredBehaviorReplaceBeneath : ILuCoveredBehavior
{
    public LuMoveResults? OnCovered(LuGemGroup ownerGroup, LuGemPiece controllingPiece, LuGemGroup coveringGroup, LuBoard board,
        ZoPointInt3d position)
    {
        LuMoveResults root = LuMoveResultsStateEntry.GetFromPool(0f, LuMoveResultsStateEntry.Reason.CoveringGem);
        controllingPiece.AddTag(LuGemPiece.Tag.Covered);
        // Runs backwards so that a removal doesn't shift the indexes still to come: of three
        // pieces, 2 and 1 go and 0 stays.
        for (int index = ownerGroup.GetPieceCount() - 1; index >= 1; index--)
        {
            var piece = ownerGroup.GetPieceAt(index);
            root.AddResultingAction(LuMoveResultsGemPieceDestroyed.GetFromPool(0f,
                LuMoveResultsGemPieceDestroyed.Reason.Covered, position, piece, ownerGroup, coveringGroup));
            ownerGroup.RemovePiece(piece);
        }
        // Index 1 is directly beneath the piece that was kept.
        CoveringPieces.MoveInto(ownerGroup, 1, coveringGroup, position, root);
        return root;
    }
}
