using Zorlane.Engine.Core;

namespace Lumbrel.Rules;

/// <summary>A piece was created.</summary>
public sealed class LuMoveResultsGemPieceCreated : LuMoveResults<LuMoveResultsGemPieceCreated>
{
    public enum Reason
    {
        MadeBySpinning,
        BoardRefill,
        ApplyPattern,
        CreatingBurst,
        EarnedForConvertingMove,
        CombiningBursts,
        PlacedBySuperwild,
        SpreadingIce,
        SpreadingVines,
        SpreadingTiles,
        SpreadingLava,
        PlacedByBoost,
        HopOn,
        MadeBySpawner,
        ShotOntoLock,
        MineCartHit,
    }

    public Reason Initiator { get; private set; }

    /// <summary>Where the piece is first shown.</summary>
    public ZoPointInt3d InitialPosition { get; private set; }

    /// <summary>The pieces that caused the creation: the gems of a match that earned a burst, or the ice that spread.</summary>
    public List<LuGemPiece>? ContributingPieces { get; private set; }

    /// <summary>The mix from which a refill or a spin drew the piece.</summary>
    public LuGemMix? SourceMix { get; set; }

    /// <summary>The square of the maker that made the piece; <see cref="LuBoard.NoSquare"/> without one.</summary>
    public ZoPointInt3d MakerPosition { get; set; }

    public LuGemPiece CreatedPiece { get; private set; } = null!;
    public int IndexInGroup { get; private set; }
    public LuGemGroup OwnerGroup { get; private set; } = null!;
    public int ScoreGained { get; set; }
    public int NewTotalScore { get; set; }

    public static LuMoveResultsGemPieceCreated GetFromPool(
        float deltaTime,
        Reason initiator,
        ZoPointInt3d initialPosition,
        LuGemPiece createdPiece,
        LuGemGroup ownerGroup,
        int indexInGroup,
        List<LuGemPiece>? contributingPieces)
    {
        ZoAssert.AssertIsNotNull(createdPiece);
        ZoAssert.AssertIsNotNull(ownerGroup);
        ZoAssert.AssertIsTrue(contributingPieces is not null || initiator is not (Reason.CreatingBurst or Reason.SpreadingIce));
        var record = Take(deltaTime);
        record.Initiator = initiator;
        record.InitialPosition = initialPosition;
        record.CreatedPiece = createdPiece;
        record.OwnerGroup = ownerGroup;
        record.IndexInGroup = indexInGroup;
        record.ContributingPieces = contributingPieces;
        record.MakerPosition = LuBoard.NoSquare;
        record.SourceMix = null;
        record.ScoreGained = 0;
        record.NewTotalScore = 0;
        return record;
    }

    public override string GetSpecificString() =>
        $"{nameof(LuMoveResultsGemPieceCreated)}: Reason: {Initiator}, Initial Position: {InitialPosition} Owning Group: {OwnerGroup.DebugID}";

    private protected override void Clear()
    {
        OwnerGroup = null!;
        CreatedPiece = null!;
        ContributingPieces = null;
        SourceMix = null;
    }
}
