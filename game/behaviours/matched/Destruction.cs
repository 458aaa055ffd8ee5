using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>The ways in which a piece leaves a group that the behaviours report in the same form.</summary>
internal static class Destruction
{
    public static LuMoveResultsGemPieceDestroyed FullyMatched(LuGemPiece piece, LuGemGroup group, ZoPointInt3d position) =>
        LuMoveResultsGemPieceDestroyed.GetFromPool(0f, LuMoveResultsGemPieceDestroyed.Reason.FullyMatched, position, piece, group, null);

    /// <summary>
    /// Destroys the piece, adds its score and uncovers the next one. The square becomes empty when the group has no pieces left.
    /// </summary>
    public static LuMoveResultsGemPieceDestroyed DestroyAndScore(LuGemPiece piece, LuGemGroup group, ZoPointInt3d position,
        LuBoard board, ref ZoRandomGenerator randomSource)
    {
        var destroyed = FullyMatched(piece, group, position);
        board.AddScoreForOnePiece(destroyed);
        destroyed.AddIfAny(group.RemovePieceWithResults(piece, position, board, ref randomSource));
        return destroyed;
    }

    public static void RemoveIfEmpty(LuGemGroup group, ZoPointInt3d position, LuBoard board)
    {
        if (group.GetPieceCount() == 0)
            board.RemoveGemAt(position);
    }
}
