using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>Called when a match or a burst happened above the piece's square.</summary>
public interface ILuSpreadFromMatchBehavior
{
    LuMoveResults? OnSpreadFromMatch(LuGemGroup ownerGroup, LuGemPiece spreadingPiece, LuBoard board, ZoPointInt3d position, List<LuGameLogic.MatchPoint> matchArea);
}
