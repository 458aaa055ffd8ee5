using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>Damage to any part of a big object is damage to its master.</summary>
public sealed class LuDamagedBehaviorReferToMaster : ILuDamagedBehavior
{
    public LuMoveResults? OnDamaged(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece damagedPiece,
        ref ZoRandomGenerator randomSource)
    {
        var master = ownerGroup.MasterPosition(position);
        return board.GetGemAt(master)?.OnDamaged(master, board, ref randomSource);
    }
}
