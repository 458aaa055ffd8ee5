/*
 * Records that a spreading obstacle already on the board gained extra hits, with the counts before
 * and after and the pieces that contributed. GetFromPool requires the piece, its group and the
 * contributing list, then overwrites every property of a record from the calling thread's pool.
 * Clear drops these three references when the record is returned.
 */
using Zorlane.Engine.Core;

namespace Lumbrel.Rules;

/// <summary>Ice, lava or a vine gained hits as it spread.</summary>
public sealed class LuMoveResultsGemPieceStrengthened : LuMoveResults<LuMoveResultsGemPieceStrengthened>
{
    public enum Reason
    {
        SpreadingIce,
        SpreadingVines,
        SpreadingLava,
    }

    public Reason Initiator { get; private set; }
    public ZoPointInt3d InitialPosition { get; private set; }
    public int InitialExtraHits { get; private set; }
    public int FinalExtraHits { get; private set; }
    /// <summary>
    /// This is the caller's own list and not a copy, so changing it later also changes what the
    /// record reports.
    /// </summary>
    public List<LuGemPiece> ContributingPieces { get; private set; } = null!;
    public LuGemPiece AffectedPiece { get; private set; } = null!;
    public LuGemGroup OwnerGroup { get; private set; } = null!;

    public static LuMoveResultsGemPieceStrengthened GetFromPool(
        float deltaTime,
        Reason initiator,
        int initialExtraHits,
        int finalExtraHits,
        ZoPointInt3d initialPosition,
        LuGemPiece affectedPiece,
        LuGemGroup ownerGroup,
        List<LuGemPiece> contributingPieces)
    {
        ZoAssert.AssertIsNotNull(affectedPiece);
        ZoAssert.AssertIsNotNull(ownerGroup);
        // The list is required for all three reasons, whereas a created piece's record demands it
        // only for some of its reasons.
        ZoAssert.AssertIsNotNull(contributingPieces);
        var record = Take(deltaTime);
        record.Initiator = initiator;
        record.InitialExtraHits = initialExtraHits;
        record.FinalExtraHits = finalExtraHits;
        record.InitialPosition = initialPosition;
        record.AffectedPiece = affectedPiece;
        record.OwnerGroup = ownerGroup;
        record.ContributingPieces = contributingPieces;
        return record;
    }

    public override string GetSpecificString() =>
        $"{nameof(LuMoveResultsGemPieceStrengthened)}: Reason: {Initiator}, Initial Position: {InitialPosition} Owning Group: {OwnerGroup.DebugID}";

    private protected override void Clear()
    {
        AffectedPiece = null!;
        OwnerGroup = null!;
        // Only the reference is dropped. The list isn't emptied, since its creator may still use
        // it.
        ContributingPieces = null!;
    }
}
