/*
 * Passes damage straight to the group's OnFullyMatched without looking at ExtraHits, so extra hits
 * on the piece do not hold it back.
 */
using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>One hit uses the piece up.</summary>
public sealed class LuDamagedBehaviorFullyMatch : ILuDamagedBehavior
{
    public LuMoveResults? OnDamaged(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece damagedPiece,
        ref ZoRandomGenerator randomSource) =>
        ownerGroup.OnFullyMatched(position, board, ref randomSource);
}
