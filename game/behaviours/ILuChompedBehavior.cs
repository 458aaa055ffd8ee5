using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>Called when a chomper eats the piece.</summary>
public interface ILuChompedBehavior
{
    LuMoveResults? OnChomped(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece chompedPiece);
}
