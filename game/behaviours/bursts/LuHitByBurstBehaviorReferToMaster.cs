using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>A hit on any part of a big object is a hit on its master.</summary>
public sealed class LuHitByBurstBehaviorReferToMaster : ILuHitByBurstBehavior
{
    public LuMoveResults? OnHitByBurst(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece damagedPiece,
        LuGemPiece burstPiece, LuGameLogic.BurstPoint burstPoint, int projectileID, out bool stopSpreading, ref ZoRandomGenerator randomSource)
    {
        stopSpreading = false;
        var master = ownerGroup.MasterPosition(position);
        return board.GetGemAt(master)?.OnHitByBurst(master, board, burstPiece, burstPoint, projectileID, out stopSpreading, ref randomSource);
    }
}
