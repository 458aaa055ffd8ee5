using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>A lock is hit when the gem that was shot onto it is destroyed.</summary>
public sealed class LuRevealedBehaviorDamage : ILuRevealedBehavior
{
    public LuMoveResults? OnRevealed(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece revealedPiece,
        ref ZoRandomGenerator randomSource)
    {
        if (!revealedPiece.HasTag(LuGemPiece.Tag.Covered))
            return null;

        revealedPiece.ClearTag(LuGemPiece.Tag.Covered);
        return ownerGroup.OnDamaged(position, board, ref randomSource);
    }
}
