using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>The piece was placed on a board. What it does hangs under the given results.</summary>
public interface ILuSpawnedBehavior
{
    void OnSpawned(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece spawnedPiece, LuMoveResults ownerResults, LuGameLogic logic, int recursionDepth);
}
