using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>A treasure is collected as soon as nothing lies on it.</summary>
public sealed class LuRevealedBehaviorFullyMatch : ILuRevealedBehavior
{
    public LuMoveResults? OnRevealed(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece revealedPiece,
        ref ZoRandomGenerator randomSource) =>
        ownerGroup.OnFullyMatched(position, board, ref randomSource);
}
