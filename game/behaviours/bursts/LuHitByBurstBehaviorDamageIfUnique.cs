using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Behaviours;

/// <summary>A big object takes one hit from each rocket and from each other burst, however many of its squares they cross.</summary>
public sealed class LuHitByBurstBehaviorDamageIfUnique(bool stopsProjectile) : ILuHitByBurstBehavior
{
    public LuMoveResults? OnHitByBurst(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece damagedPiece,
        LuGemPiece burstPiece, LuGameLogic.BurstPoint burstPoint, int projectileID, out bool stopSpreading, ref ZoRandomGenerator randomSource)
    {
        stopSpreading = stopsProjectile;
        bool isRocket = burstPiece.HasTag(Tag.VBurst) || burstPiece.HasTag(Tag.HBurst);
        bool isNew = isRocket
            ? damagedPiece.DamageSourceProjectiles.Add(projectileID)
            : damagedPiece.DamageSources.Add(burstPiece);
        if (!isNew)
            return null;

        // Each new source counts, also when the piece was hit before in this turn.
        damagedPiece.ClearTag(Tag.Damaged);
        var damage = ownerGroup.OnDamaged(position, board, ref randomSource);
        damagedPiece.ClearTag(Tag.Damaged);
        return damage;
    }
}
