/*
 * Adds its group to the match as a full member, but queues neighbours in the obstacle list, so
 * that pieces there can tell how the match reached them.
 */
using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>A vault joins matches of its colour. Beyond it, a match only spreads as it does from an obstacle.</summary>
public sealed class LuMatchSpreadBehaviorColorfulObstacle : ILuMatchSpreadBehavior
{
    public void OnMatchSpread(LuGemGroup ownerGroup, LuGemPiece targetPiece, ZoPointInt2d matchLocation, bool fromObstacle,
        LuBoard matchBoard, LuGemPiece.Tag matchTag, List<LuGameLogic.MatchPoint> matchSoFar, List<ZoPointInt2d> placesToCheck,
        List<ZoPointInt2d>? placesToCheckObstacle)
    {
        if (!MatchArea.IsColor(targetPiece, matchTag))
            return;

        matchSoFar.Add(new LuGameLogic.MatchPoint(ownerGroup, true, matchLocation));
        // Without an obstacle list the vault still joins, but the match doesn't spread from it.
        if (placesToCheckObstacle is null)
            return;

        foreach (var side in MatchArea.Sides)
        {
            var neighbor = matchLocation + side;
            // A neighbour already in the normal list stays there, since the direct route takes
            // precedence.
            if (MatchArea.CanGrowTo(neighbor, matchBoard, matchSoFar)
                && !placesToCheck.Contains(neighbor) && !placesToCheckObstacle.Contains(neighbor))
            {
                placesToCheckObstacle.Add(neighbor);
            }
        }
    }
}
