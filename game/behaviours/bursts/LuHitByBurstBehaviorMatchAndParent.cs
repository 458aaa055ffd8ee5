using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>A golden frog takes the hit. The piece beneath it decides whether the projectile flies on.</summary>
public sealed class LuHitByBurstBehaviorMatchAndParent : ILuHitByBurstBehavior
{
    public LuMoveResults? OnHitByBurst(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece damagedPiece,
        LuGemPiece burstPiece, LuGameLogic.BurstPoint burstPoint, int projectileID, out bool stopSpreading, ref ZoRandomGenerator randomSource)
    {
        // Another frog would only ask the piece beneath it in turn.
        var below = ownerGroup.PieceBelow(
            damagedPiece, static piece => piece.HitByBurstBehavior is not (null or LuHitByBurstBehaviorMatchAndParent));
        if (below?.HitByBurstBehavior is { } behavior and not LuHitByBurstBehaviorImmuneAndPass)
        {
            return behavior.OnHitByBurst(ownerGroup, position, board, damagedPiece, burstPiece, burstPoint, projectileID,
                out stopSpreading, ref randomSource);
        }

        stopSpreading = false;
        return ownerGroup.OnDamaged(position, board, ref randomSource);
    }
}
