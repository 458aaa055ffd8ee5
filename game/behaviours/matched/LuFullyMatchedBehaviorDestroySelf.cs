using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>The piece is destroyed without any effect on the rest of its square.</summary>
public sealed class LuFullyMatchedBehaviorDestroySelf : ILuFullyMatchedBehavior
{
    public LuMoveResults? OnFullyMatched(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece fullyMatchedPiece,
        ref ZoRandomGenerator randomSource)
    {
        LuMoveResults destroyed = Destruction.DestroyAndScore(fullyMatchedPiece, ownerGroup, position, board, ref randomSource);
        Destruction.RemoveIfEmpty(ownerGroup, position, board);
        return destroyed;
    }
}
