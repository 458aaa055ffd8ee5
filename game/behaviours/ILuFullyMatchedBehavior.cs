using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>Called when the piece is used up: destroyed or collected.</summary>
public interface ILuFullyMatchedBehavior
{
    LuMoveResults? OnFullyMatched(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece fullyMatchedPiece, ref ZoRandomGenerator randomSource);
}
