/*
 * Tags a new piece with the first entry of its own colour list, so the list's order matters. An
 * empty list leaves the piece untagged.
 */
using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>A vault starts with the first of its colours.</summary>
public sealed class LuSpawnBehaviorSetFirstColor : ILuSpawnedBehavior
{
    public void OnSpawned(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece spawnedPiece, LuMoveResults ownerResults,
        LuGameLogic logic, int recursionDepth)
    {
        if (spawnedPiece.PossibleColors.Count > 0)
            spawnedPiece.AddTag(spawnedPiece.PossibleColors[0]);
    }
}
