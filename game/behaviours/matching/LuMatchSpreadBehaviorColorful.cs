/*
 * Adds its group to the match as a full member and queues the neighbours that the match can still
 * grow to, each at most once.
 */
using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>A gem that joins matches of its colour and carries them on to its neighbours.</summary>
public sealed class LuMatchSpreadBehaviorColorful : ILuMatchSpreadBehavior
{
    public void OnMatchSpread(LuGemGroup ownerGroup, LuGemPiece targetPiece, ZoPointInt2d matchLocation, bool fromObstacle,
        LuBoard matchBoard, LuGemPiece.Tag matchTag, List<LuGameLogic.MatchPoint> matchSoFar, List<ZoPointInt2d> placesToCheck,
        List<ZoPointInt2d>? placesToCheckObstacle)
    {
        if (!MatchArea.IsColor(targetPiece, matchTag))
            return;

        matchSoFar.Add(new LuGameLogic.MatchPoint(ownerGroup, true, matchLocation));
        foreach (var side in MatchArea.Sides)
        {
            var neighbor = matchLocation + side;
            if (!MatchArea.CanGrowTo(neighbor, matchBoard, matchSoFar) || placesToCheck.Contains(neighbor))
                continue;
            // A neighbour that was queued behind an obstacle moves to the normal list, because
            // this gem reaches it directly. It would otherwise be waiting in both lists.
            placesToCheckObstacle?.Remove(neighbor);
            placesToCheck.Add(neighbor);
        }
    }
}
