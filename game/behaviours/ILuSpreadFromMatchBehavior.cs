using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>A match or a burst happened over the piece's square.</summary>
public interface ILuSpreadFromMatchBehavior
{
    LuMoveResults? OnSpreadFromMatch(LuGemGroup ownerGroup, LuGemPiece spreadingPiece, LuBoard board, ZoPointInt3d position, List<LuGameLogic.MatchPoint> matchArea);
}
