using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>Passes the end of a turn on within a group.</summary>
internal static class TurnOver
{
    /// <summary>Passes the end of the turn on to the next piece beneath, since several pieces of a group may act.</summary>
    public static LuMoveResults? PassToPieceBelow(LuGemPiece actingPiece, LuGemGroup group, ZoPointInt3d position, LuBoard board, LuGameLogic logic)
    {
        var below = group.PieceBelow(actingPiece, static piece => piece.TurnElapsedBehavior is not null);
        return below?.TurnElapsedBehavior!.OnTurnElapsed(group, position, board, below, logic);
    }
}
