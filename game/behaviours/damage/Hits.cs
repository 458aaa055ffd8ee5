using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>Shared steps of the behaviours of pieces with several hits.</summary>
internal static class Hits
{
    /// <summary>Takes one extra hit off the piece and reports it.</summary>
    public static LuMoveResults TakeOne(LuGemPiece piece, LuGemGroup group, ZoPointInt3d position)
    {
        int hits = piece.ExtraHits;
        piece.ExtraHits = hits - 1;
        return LuMoveResultsGemPieceDamaged.GetFromPool(0f, hits, hits - 1, position, piece, group, null, null);
    }
}
