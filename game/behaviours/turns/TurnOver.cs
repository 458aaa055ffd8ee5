using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>Hands the end of a turn on within a group.</summary>
internal static class TurnOver
{
    /// <summary>Lets the next piece beneath know as well; a piece that acts doesn't keep the others from acting.</summary>
    public static LuMoveResults? TellBelow(LuGemPiece actingPiece, LuGemGroup group, ZoPointInt3d position, LuBoard board, LuGameLogic logic)
    {
        var below = group.PieceBelow(actingPiece, static piece => piece.TurnElapsedBehavior is not null);
        return below?.TurnElapsedBehavior!.OnTurnElapsed(group, position, board, below, logic);
    }
}
