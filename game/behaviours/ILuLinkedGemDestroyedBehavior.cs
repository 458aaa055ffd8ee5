using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>Called when a piece that is linked to this one was destroyed or moved.</summary>
public interface ILuLinkedGemDestroyedBehavior
{
    LuMoveResults? OnLinkedGemDestroyed(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece affectedPiece, LuGemPiece triggeringPiece);
}
