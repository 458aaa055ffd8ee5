/*
 * Asks the pieces beneath the ice first, and adds the group as merely touched if they didn't bring
 * it into the match.
 */
using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>The gem beneath ice joins the match. If it can't, the ice itself is touched.</summary>
public sealed class LuMatchSpreadBehaviorTransparentFragileObstacle : ILuMatchSpreadBehavior
{
    public void OnMatchSpread(LuGemGroup ownerGroup, LuGemPiece targetPiece, ZoPointInt2d matchLocation, bool fromObstacle,
        LuBoard matchBoard, LuGemPiece.Tag matchTag, List<LuGameLogic.MatchPoint> matchSoFar, List<ZoPointInt2d> placesToCheck,
        List<ZoPointInt2d>? placesToCheckObstacle)
    {
        Transparent.AskBelow(ownerGroup, targetPiece, matchLocation, fromObstacle, matchBoard, matchTag, matchSoFar,
            placesToCheck, placesToCheckObstacle);
        // Has to come after AskBelow, or the group could be entered twice. A match that arrives
        // through an obstacle doesn't touch the ice.
        if (!fromObstacle && !MatchArea.Holds(matchSoFar, ownerGroup))
            matchSoFar.Add(new LuGameLogic.MatchPoint(ownerGroup, false, matchLocation));
    }
}
