using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>A treasure that is collected when it reaches the bottom of its column.</summary>
public sealed class LuAtBottomBehaviorFullyMatch : ILuAtBottomBehavior
{
    public LuMoveResults? OnAtBottom(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece bottomPiece,
        out bool keepChecking, ref ZoRandomGenerator randomSource)
    {
        keepChecking = false;
        return ownerGroup.OnFullyMatched(position, board, ref randomSource);
    }
}
