using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>The level is about to begin.</summary>
public interface ILuLevelStartBehavior
{
    LuMoveResults? OnLevelStart(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece affectedPiece, ref ZoRandomGenerator randomSource);
}
