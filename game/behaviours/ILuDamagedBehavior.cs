using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>Called when a match, a burst, the hammer or another piece damages the piece.</summary>
public interface ILuDamagedBehavior
{
    LuMoveResults? OnDamaged(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece damagedPiece, ref ZoRandomGenerator randomSource);
}
