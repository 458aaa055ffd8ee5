using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>An obstacle that lets the gem beneath it take part in a match, but lets no match pass.</summary>
internal static class Transparent
{
    public static void AskBelow(LuGemGroup group, LuGemPiece obstacle, ZoPointInt2d matchLocation, bool fromObstacle, LuBoard matchBoard,
        LuGemPiece.Tag matchTag, List<LuGameLogic.MatchPoint> matchSoFar, List<ZoPointInt2d> placesToCheck,
        List<ZoPointInt2d>? placesToCheckObstacle)
    {
        var below = group.PieceBelow(obstacle, static piece => piece.MatchSpreadBehavior is not null);
        if (below is null)
            return;

        // Whatever the gem beneath wants to go on to is only reached as from an obstacle.
        below.MatchSpreadBehavior!.OnMatchSpread(group, below, matchLocation, fromObstacle, matchBoard, matchTag, matchSoFar,
            placesToCheckObstacle ?? placesToCheck, null);
        for (int i = (placesToCheckObstacle?.Count ?? 0) - 1; i >= 0; i--)
        {
            if (placesToCheck.Contains(placesToCheckObstacle![i]))
                placesToCheckObstacle.RemoveAt(i);
        }
    }
}
