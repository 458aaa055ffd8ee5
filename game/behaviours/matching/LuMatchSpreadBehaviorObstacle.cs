using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>The piece is touched by a match beside it, but not by a match that reached it through another obstacle.</summary>
public sealed class LuMatchSpreadBehaviorObstacle : ILuMatchSpreadBehavior
{
    public void OnMatchSpread(LuGemGroup ownerGroup, LuGemPiece targetPiece, ZoPointInt2d matchLocation, bool fromObstacle,
        LuBoard matchBoard, LuGemPiece.Tag matchTag, List<LuGameLogic.MatchPoint> matchSoFar, List<ZoPointInt2d> placesToCheck,
        List<ZoPointInt2d>? placesToCheckObstacle)
    {
        if (!fromObstacle)
            matchSoFar.Add(new LuGameLogic.MatchPoint(ownerGroup, false, matchLocation));
    }
}
