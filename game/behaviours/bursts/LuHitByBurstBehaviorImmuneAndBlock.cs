/*
 * Ends a projectile's flight at this piece: the hit sets stopSpreading and returns no result,
 * without calling the group's damage code or changing any state.
 */
using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>The piece stops the projectile and takes no harm.</summary>
public sealed class LuHitByBurstBehaviorImmuneAndBlock : ILuHitByBurstBehavior
{
    public LuMoveResults? OnHitByBurst(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece damagedPiece,
        LuGemPiece burstPiece, LuGameLogic.BurstPoint burstPoint, int projectileID, out bool stopSpreading, ref ZoRandomGenerator randomSource)
    {
        stopSpreading = true;
        return null;
    }
}
