/*
 * Looks for the Superwild tag on the bursting piece, and that one answer decides both outputs:
 * with the tag the group is damaged and the flight goes on, without it the flight ends and
 * OnDamaged is not called.
 */
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Behaviours;

/// <summary>Only a superwild can damage the piece; all other projectiles stop here.</summary>
public sealed class LuHitByBurstBehaviorOnlySuperwild : ILuHitByBurstBehavior
{
    public LuMoveResults? OnHitByBurst(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece damagedPiece,
        LuGemPiece burstPiece, LuGameLogic.BurstPoint burstPoint, int projectileID, out bool stopSpreading, ref ZoRandomGenerator randomSource)
    {
        bool isSuperwild = burstPiece.HasTag(Tag.Superwild);
        stopSpreading = !isSuperwild;
        return isSuperwild ? ownerGroup.OnDamaged(position, board, ref randomSource) : null;
    }
}
