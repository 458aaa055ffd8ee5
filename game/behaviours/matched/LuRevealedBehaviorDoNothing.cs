using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>Nothing happens when the piece is uncovered.</summary>
public sealed class LuRevealedBehaviorDoNothing : ILuRevealedBehavior
{
    public LuMoveResults? OnRevealed(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece revealedPiece,
        ref ZoRandomGenerator randomSource) => null;
}
