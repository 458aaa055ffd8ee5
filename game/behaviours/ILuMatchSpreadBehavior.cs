using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>A match reaches the piece's square: the behaviour joins the match and queues the squares that it spreads to.</summary>
public interface ILuMatchSpreadBehavior
{
    void OnMatchSpread(
        LuGemGroup ownerGroup,
        LuGemPiece targetPiece,
        ZoPointInt2d matchLocation,
        bool fromObstacle,
        LuBoard matchBoard,
        LuGemPiece.Tag matchTag,
        List<LuGameLogic.MatchPoint> matchSoFar,
        List<ZoPointInt2d> placesToCheck,
        List<ZoPointInt2d>? placesToCheckObstacle);
}
