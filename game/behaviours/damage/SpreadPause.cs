using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Behaviours;

/// <summary>Holds spreading pieces back for one turn.</summary>
internal static class SpreadPause
{
    /// <summary>
    /// Pauses every piece of the kind that isn't paused yet. With <paramref name="report"/> the results contain an entry for each
    /// piece except the struck one.
    /// </summary>
    public static List<LuMoveResults>? PauseAll(LuBoard board, Tag kind, LuGemPiece struck, bool report)
    {
        List<LuMoveResults>? stunned = null;
        for (int x = 0; x < board.Dimensions.X; x++)
        {
            for (int y = 0; y < board.Dimensions.Y; y++)
            {
                if (board.GetGemAt(x, y, 0) is not { } group)
                    continue;
                foreach (var piece in group.Pieces)
                {
                    if (piece.Paused || !piece.HasTag(kind))
                        continue;

                    piece.Paused = true;
                    if (report && piece != struck)
                        (stunned ??= []).Add(LuMoveResultsGemPieceStunned.GetFromPool(0f, new ZoPointInt3d(x, y, 0), piece, group));
                }
            }
        }
        return stunned;
    }
}
