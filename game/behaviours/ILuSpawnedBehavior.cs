using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>Called when the piece was placed on a board. The behaviour adds its results to the given ones.</summary>
public interface ILuSpawnedBehavior
{
    void OnSpawned(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece spawnedPiece, LuMoveResults ownerResults, LuGameLogic logic, int recursionDepth);
}
