/*
 * Records a tag change on a piece, carrying the tag sets from before and after it. GetFromPool
 * takes a record from the calling thread's pool, or a new one if that is empty, and fills it.
 * Clear runs when the record goes back and lets go of the piece and its group.
 */
using Zorlane.Engine.Core;

namespace Lumbrel.Rules;

/// <summary>The tags of a piece changed without damage: a rocket turned, a wall got a neighbour.</summary>
public sealed class LuMoveResultsGemPieceChanged : LuMoveResults<LuMoveResultsGemPieceChanged>
{
    public ZoPointInt3d Position { get; private set; }
    public LuTagSet InitialTags { get; private set; }
    public LuTagSet FinalTags { get; private set; }
    public LuGemGroup ChangedGemGroup { get; private set; } = null!;
    public LuGemPiece ChangedGemPiece { get; private set; } = null!;

    public static LuMoveResultsGemPieceChanged GetFromPool(
        float deltaTime,
        ZoPointInt3d position,
        LuGemPiece changedGemPiece,
        LuGemGroup changedGemGroup,
        LuTagSet initialTags,
        LuTagSet finalTags)
    {
        ZoAssert.AssertIsNotNull(changedGemPiece);
        ZoAssert.AssertIsNotNull(changedGemGroup);
        // A reused record still has the position and tags of its last use, so every property has
        // to be assigned below.
        var record = Take(deltaTime);
        record.Position = position;
        record.ChangedGemPiece = changedGemPiece;
        record.ChangedGemGroup = changedGemGroup;
        record.InitialTags = initialTags;
        record.FinalTags = finalTags;
        return record;
    }

    public override string GetSpecificString() =>
        $"{nameof(LuMoveResultsGemPieceChanged)}: {ChangedGemPiece.DebugIdentifier}";

    private protected override void Clear()
    {
        // An idle record in the pool would otherwise keep the group and piece reachable.
        ChangedGemGroup = null!;
        ChangedGemPiece = null!;
    }
}
