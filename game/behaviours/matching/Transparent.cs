using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>Shared step of obstacles that let the gem beneath them join a match but stop the match from spreading.</summary>
internal static class Transparent
{
    public static void AskBelow(LuGemGroup group, LuGemPiece obstacle, ZoPointInt2d matchLocation, bool fromObstacle, LuBoard matchBoard,
        LuGemPiece.Tag matchTag, List<LuGameLogic.MatchPoint> matchSoFar, List<ZoPointInt2d> placesToCheck,
        List<ZoPointInt2d>? placesToCheckObstacle)
    {
        var below = group.PieceBelow(obstacle, static piece => piece.MatchSpreadBehavior is not null);
        if (below is null)
            return;

        // Squares that the gem beneath would spread to are only reached as from an obstacle.
        below.MatchSpreadBehavior!.OnMatchSpread(group, below, matchLocation, fromObstacle, matchBoard, matchTag, matchSoFar,
            placesToCheckObstacle ?? placesToCheck, null);
        for (int i = (placesToCheckObstacle?.Count ?? 0) - 1; i >= 0; i--)
        {
            if (placesToCheck.Contains(placesToCheckObstacle![i]))
                placesToCheckObstacle.RemoveAt(i);
        }
    }
}
