using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>A burst that is hit by another burst explodes a moment later, if it is still there then.</summary>
public sealed class LuHitByBurstBehaviorDeferredExplode : ILuHitByBurstBehavior
{
    public LuMoveResults? OnHitByBurst(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece damagedPiece,
        LuGemPiece burstPiece, LuGameLogic.BurstPoint burstPoint, int projectileID, out bool stopSpreading, ref ZoRandomGenerator randomSource)
    {
        stopSpreading = false;

        // When the time has come, the explosion's results replace this entry.
        LuMoveResults placeHolder = LuMoveResultsStateEntry.GetFromPool(0f, LuMoveResultsStateEntry.Reason.PlaceHolder);
        board.AddBurstDirection(new LuBoard.BurstDirection([new LuGameLogic.BurstPoint(position, LuGameLogic.BurstDelay, placeHolder)])
        {
            Direction = LuBoard.BurstDirection.ProjectileType.DeferredPowerupExplosion,
            BlockWithJustOneHit = false,
        });
        return placeHolder;
    }
}
