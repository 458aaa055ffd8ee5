using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>A chain, vines or a frog: the gem beneath joins the match and holds it up.</summary>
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
