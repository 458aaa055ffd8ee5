using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Behaviours;

/// <summary>
/// A gem that a superwild destroys passes the blast on to its neighbours, except those that the superwild has already hit.
/// </summary>
public sealed class LuHitByBurstBehaviorSpreadSuperwilds : ILuHitByBurstBehavior
{
    public LuMoveResults? OnHitByBurst(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece damagedPiece,
        LuGemPiece burstPiece, LuGameLogic.BurstPoint burstPoint, int projectileID, out bool stopSpreading, ref ZoRandomGenerator randomSource)
    {
        stopSpreading = false;
        var damage = ownerGroup.OnDamaged(position, board, ref randomSource);
        if (damage is null || !burstPiece.HasTag(Tag.Superwild) || burstPiece.HasTag(Tag.CombinedBurst))
            return damage;

        foreach (var side in SuperwildBlast.Sides)
        {
            var neighbor = position + side;
            if (board.GetGemAt(neighbor) is { } group && burstPoint.ParentResult?.HasDamagedGemGroup(group) != true)
                damage.AddIfAny(SuperwildBlast.Reach(neighbor, board, burstPiece, ref randomSource));
        }
        return damage;
    }
}
