using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>
/// Called when a match reaches the piece's square. The behaviour adds the square to the match and queues the squares to spread
/// to.
/// </summary>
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
