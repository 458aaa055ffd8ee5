using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>A move is over. A piece that acts between turns schedules its action.</summary>
public interface ILuTurnElapsedBehavior
{
    LuMoveResults? OnTurnElapsed(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece actingPiece, LuGameLogic logic);
}
