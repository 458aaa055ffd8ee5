using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>Called when a superwild's blast reaches the piece from a neighbouring square.</summary>
public interface ILuSuperwildSpreadBehavior
{
    LuMoveResults? OnSuperwildSpread(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece burstPiece, LuGemPiece damagedPiece, ref ZoRandomGenerator randomSource);
}
