using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>Asked when the piece is the lowest of its column, or when all pieces below it let the check continue.</summary>
public interface ILuAtBottomBehavior
{
    LuMoveResults? OnAtBottom(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece bottomPiece, out bool keepChecking, ref ZoRandomGenerator randomSource);
}
