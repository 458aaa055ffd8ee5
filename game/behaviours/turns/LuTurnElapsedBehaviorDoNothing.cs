using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>Turns pass the piece by.</summary>
public sealed class LuTurnElapsedBehaviorDoNothing : ILuTurnElapsedBehavior
{
    public LuMoveResults? OnTurnElapsed(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece actingPiece,
        LuGameLogic logic) => null;
}
