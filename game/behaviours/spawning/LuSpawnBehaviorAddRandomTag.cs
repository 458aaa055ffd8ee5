using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>Gives a new piece one tag of a list, such as one of several looks.</summary>
public sealed class LuSpawnBehaviorAddRandomTag(List<LuGemPiece.Tag> possibleTags) : ILuSpawnedBehavior
{
    private readonly List<LuGemPiece.Tag> _possibleTags = possibleTags;

    public void OnSpawned(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece spawnedPiece, LuMoveResults ownerResults,
        LuGameLogic logic, int recursionDepth) =>
        spawnedPiece.AddTag(_possibleTags[logic.RandomState.Range(0, _possibleTags.Count)]);
}
