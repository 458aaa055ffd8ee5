/*
 * Implements match spreading as a no-op: neither the match so far nor the lists of squares to
 * check change, so this piece contributes nothing to a growing match.
 */
using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>The piece takes no part in matches.</summary>
public sealed class LuMatchSpreadBehaviorUnmatchable : ILuMatchSpreadBehavior
{
    public void OnMatchSpread(LuGemGroup ownerGroup, LuGemPiece targetPiece, ZoPointInt2d matchLocation, bool fromObstacle,
        LuBoard matchBoard, LuGemPiece.Tag matchTag, List<LuGameLogic.MatchPoint> matchSoFar, List<ZoPointInt2d> placesToCheck,
        List<ZoPointInt2d>? placesToCheckObstacle)
    {
    }
}
