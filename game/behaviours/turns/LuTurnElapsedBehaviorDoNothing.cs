using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>The end of a turn has no effect on the piece.</summary>
public sealed class LuTurnElapsedBehaviorDoNothing : ILuTurnElapsedBehavior
{
    public LuMoveResults? OnTurnElapsed(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece actingPiece,
        LuGameLogic logic) => null;
}
