/*
 * Leaves the group untouched and the flight unstopped. When this behaviour lies beneath a
 * LuHitByBurstBehaviorMatchAndParent piece, that piece damages the group itself instead of asking
 * here.
 */
using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>The projectile flies over the piece.</summary>
public sealed class LuHitByBurstBehaviorImmuneAndPass : ILuHitByBurstBehavior
{
    public LuMoveResults? OnHitByBurst(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece damagedPiece,
        LuGemPiece burstPiece, LuGameLogic.BurstPoint burstPoint, int projectileID, out bool stopSpreading, ref ZoRandomGenerator randomSource)
    {
        stopSpreading = false;
        return null;
    }
}
