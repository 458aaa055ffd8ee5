using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>
/// Called when a piece in another layer of the square was fully matched, or when a burst hit the empty play layer above.
/// </summary>
public interface ILuMatchInSquareBehavior
{
    LuMoveResults? OnMatchInSquare(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece damagedPiece, LuGemPiece? triggeringPiece, ref ZoRandomGenerator randomSource);
}
