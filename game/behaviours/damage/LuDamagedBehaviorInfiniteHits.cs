/*
 * Reports a hit with the same count before and after: a piece with 3 extra hits reports 3 and 3,
 * and ExtraHits is not written.
 */
using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>The piece shows that it was hit and loses nothing.</summary>
public sealed class LuDamagedBehaviorInfiniteHits : ILuDamagedBehavior
{
    public LuMoveResults? OnDamaged(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece damagedPiece,
        ref ZoRandomGenerator randomSource)
    {
        int hits = damagedPiece.ExtraHits;
        return LuMoveResultsGemPieceDamaged.GetFromPool(0f, hits, hits, position, damagedPiece, ownerGroup, null, null);
    }
}
