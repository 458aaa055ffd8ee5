using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>Called when the piece above this one is gone.</summary>
public interface ILuRevealedBehavior
{
    LuMoveResults? OnRevealed(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece revealedPiece, ref ZoRandomGenerator randomSource);
}
