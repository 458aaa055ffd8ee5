using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>Called when a gem from a reel was shot onto the piece.</summary>
public interface ILuCoveredBehavior
{
    LuMoveResults? OnCovered(LuGemGroup ownerGroup, LuGemPiece controllingPiece, LuGemGroup coveringGroup, LuBoard board, ZoPointInt3d position);
}
