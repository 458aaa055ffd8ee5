/*
 * Answers a burst hit with the group's own OnDamaged and hands back its result, which may be null.
 * Even a hit that damages nothing does not hold the projectile up.
 */
using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>The piece is damaged and the projectile flies on.</summary>
public sealed class LuHitByBurstBehaviorMatchAndPass : ILuHitByBurstBehavior
{
    public LuMoveResults? OnHitByBurst(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece damagedPiece,
        LuGemPiece burstPiece, LuGameLogic.BurstPoint burstPoint, int projectileID, out bool stopSpreading, ref ZoRandomGenerator randomSource)
    {
        stopSpreading = false;
        return ownerGroup.OnDamaged(position, board, ref randomSource);
    }
}
