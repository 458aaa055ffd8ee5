/*
 * Records a hit that left the piece on the board, with its extra hits and tags before and after.
 * GetFromPool checks that piece and group are given, takes a record from the calling thread's pool
 * and overwrites every property. When the record is returned, Clear drops the references, while
 * the numbers and the position stay until the next use.
 */
using Zorlane.Engine.Core;

namespace Lumbrel.Rules;

/// <summary>A piece took a hit and survived.</summary>
public sealed class LuMoveResultsGemPieceDamaged : LuMoveResults<LuMoveResultsGemPieceDamaged>
{
    public ZoPointInt3d FinalPosition { get; private set; }
    public int InitialExtraHits { get; private set; }
    public int FinalExtraHits { get; private set; }
    public LuTagSet? InitialTags { get; private set; }
    public LuTagSet? FinalTags { get; private set; }
    public LuGemGroup DamagedGemGroup { get; private set; } = null!;

    /// <summary>The damaged piece, despite the name.</summary>
    public LuGemPiece DestroyedGemPiece { get; private set; } = null!;

    public static LuMoveResultsGemPieceDamaged GetFromPool(
        float deltaTime,
        int initialHits,
        int finalHits,
        ZoPointInt3d finalPosition,
        LuGemPiece destroyedGemPiece,
        LuGemGroup destroyedGemGroup,
        LuTagSet? initialTags,
        LuTagSet? finalTags)
    {
        ZoAssert.AssertIsNotNull(destroyedGemPiece);
        ZoAssert.AssertIsNotNull(destroyedGemGroup);
        var record = Take(deltaTime);
        record.InitialExtraHits = initialHits;
        record.FinalExtraHits = finalHits;
        record.FinalPosition = finalPosition;
        record.DestroyedGemPiece = destroyedGemPiece;
        // The parameter says destroyed, but the group is stored and read as the damaged one.
        record.DamagedGemGroup = destroyedGemGroup;
        record.InitialTags = initialTags;
        record.FinalTags = finalTags;
        return record;
    }

    /// <summary>
    /// The dash stands between the counts before and after: "Hits: 2-1" means that 2 extra hits
    /// became 1.
    /// </summary>
    public override string GetSpecificString() =>
        $"{nameof(LuMoveResultsGemPieceDamaged)}: {DestroyedGemPiece.DebugIdentifier}. Hits: {InitialExtraHits}-{FinalExtraHits}, Final Position: {FinalPosition}";

    private protected override void Clear()
    {
        // The tag sets are optional here, so null is a regular value for them and also serves as
        // the cleared state.
        InitialTags = null;
        FinalTags = null;
        DamagedGemGroup = null!;
        DestroyedGemPiece = null!;
    }
}
