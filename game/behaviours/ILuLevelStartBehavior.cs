/*
 * Returns the moves that a piece causes at level start, or null, drawing from the caller's
 * generator by reference.
 */
using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>Called once before the level begins.</summary>
public interface ILuLevelStartBehavior
{
    LuMoveResults? OnLevelStart(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece affectedPiece, ref ZoRandomGenerator randomSource);
}
