using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>The piece is the lowest of its column, or everything below it let the check go on.</summary>
public interface ILuAtBottomBehavior
{
    LuMoveResults? OnAtBottom(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece bottomPiece, out bool keepChecking, ref ZoRandomGenerator randomSource);
}
