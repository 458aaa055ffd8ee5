/*
 * Hands a piece the burst that hit it; an implementation returns the resulting moves, or null, and
 * must set stopSpreading before it returns.
 */
using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>Called when a burst's projectile reaches the piece's square.</summary>
public interface ILuHitByBurstBehavior
{
    LuMoveResults? OnHitByBurst(
        LuGemGroup ownerGroup,
        ZoPointInt3d position,
        LuBoard board,
        LuGemPiece damagedPiece,
        LuGemPiece burstPiece,
        LuGameLogic.BurstPoint burstPoint,
        int projectileID,
        out bool stopSpreading,
        ref ZoRandomGenerator randomSource);
}
