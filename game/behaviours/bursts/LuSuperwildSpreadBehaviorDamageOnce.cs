using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Behaviours;

/// <summary>Each superwild damages a big object only once, however many of its squares the blast reaches.</summary>
public sealed class LuSuperwildSpreadBehaviorDamageOnce : ILuSuperwildSpreadBehavior
{
    public LuMoveResults? OnSuperwildSpread(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece burstPiece,
        LuGemPiece damagedPiece, ref ZoRandomGenerator randomSource)
    {
        if (!damagedPiece.DamageSources.Add(burstPiece))
            return null;

        var damage = SuperwildBlast.Damage(ownerGroup, position, board, ref randomSource);
        if (damage is not null)
            damagedPiece.ClearTag(Tag.Damaged);
        return damage;
    }
}
