using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>A shot gem that becomes part of the group it lands on.</summary>
internal static class CoveringPieces
{
    /// <summary>Moves the pieces of the shot gem into the group and keeps their order. The first one ends up at the index.</summary>
    public static void MoveInto(LuGemGroup group, int index, LuGemGroup coveringGroup, ZoPointInt3d position, LuMoveResults root)
    {
        for (int from = coveringGroup.GetPieceCount() - 1; from >= 0; from--)
        {
            var piece = coveringGroup.GetPieceAt(from);
            coveringGroup.RemovePiece(piece);
            group.AddPieceAt(piece, index);
            root.AddResultingAction(LuMoveResultsGemPieceDestroyed.GetFromPool(0f,
                LuMoveResultsGemPieceDestroyed.Reason.ShotOntoLock, position, piece, coveringGroup, null));
            root.AddResultingAction(LuMoveResultsGemPieceCreated.GetFromPool(0f,
                LuMoveResultsGemPieceCreated.Reason.ShotOntoLock, position, piece, group, from + index, null));
        }
    }
}
