/*
 * Tags a new piece with one colour from its own list, drawn with the game's random state. An empty
 * list adds no tag and uses up no random number.
 */
using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>A vault starts with a random one of its colours.</summary>
public sealed class LuSpawnBehaviorSetRandomColor : ILuSpawnedBehavior
{
    public void OnSpawned(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece spawnedPiece, LuMoveResults ownerResults,
        LuGameLogic logic, int recursionDepth)
    {
        var colors = spawnedPiece.PossibleColors;
        if (colors.Count > 0)
            spawnedPiece.AddTag(colors[logic.RandomState.Range(0, colors.Count)]);
    }
}
