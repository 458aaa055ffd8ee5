using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>A hole in the board: the square above it counts as the bottom of the column.</summary>
public sealed class LuAtBottomBehaviorSkip : ILuAtBottomBehavior
{
    public LuMoveResults? OnAtBottom(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece bottomPiece,
        out bool keepChecking, ref ZoRandomGenerator randomSource)
    {
        keepChecking = true;
        return null;
    }
}
