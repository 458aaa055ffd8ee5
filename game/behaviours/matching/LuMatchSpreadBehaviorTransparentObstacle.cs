using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>The gem beneath a chain, vines or a frog joins the match but doesn't let it spread further.</summary>
public sealed class LuMatchSpreadBehaviorTransparentObstacle : ILuMatchSpreadBehavior
{
    public void OnMatchSpread(LuGemGroup ownerGroup, LuGemPiece targetPiece, ZoPointInt2d matchLocation, bool fromObstacle,
        LuBoard matchBoard, LuGemPiece.Tag matchTag, List<LuGameLogic.MatchPoint> matchSoFar, List<ZoPointInt2d> placesToCheck,
        List<ZoPointInt2d>? placesToCheckObstacle)
    {
        Transparent.AskBelow(ownerGroup, targetPiece, matchLocation, fromObstacle, matchBoard, matchTag, matchSoFar,
            placesToCheck, placesToCheckObstacle);
    }
}
