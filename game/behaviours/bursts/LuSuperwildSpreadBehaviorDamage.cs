/*
 * Hands the hit to SuperwildBlast.Damage, which delays the group's damage a little and wraps it in
 * a result, or returns null if there was none.
 */
using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>An obstacle that a superwild's blast damages.</summary>
public sealed class LuSuperwildSpreadBehaviorDamage : ILuSuperwildSpreadBehavior
{
    public LuMoveResults? OnSuperwildSpread(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece burstPiece,
        LuGemPiece damagedPiece, ref ZoRandomGenerator randomSource) =>
        SuperwildBlast.Damage(ownerGroup, position, board, ref randomSource);
}
