/*
 * Records the removal of a piece, with the reason, the last position and, for a burst, the data of
 * its projectiles. GetFromPool fills in what is known at the removal. The score, the burst flag
 * and the burst lists have public setters, because they are no parameters and are added to the
 * record afterwards. Returning the record to its thread's pool runs Clear first.
 */
using Zorlane.Engine.Core;

namespace Lumbrel.Rules;

/// <summary>A piece left the board for good.</summary>
public sealed class LuMoveResultsGemPieceDestroyed : LuMoveResults<LuMoveResultsGemPieceDestroyed>
{
    public enum Reason
    {
        Covered,
        FullyMatched,
        SpunAway,
        ApplyPattern,
        CombiningBursts,
        DestroyedBySpawn,
        HopAway,
        ShotOntoLock,
        Chomped,
        ConsumedByLava,
    }

    public Reason Initiator { get; private set; }
    public ZoPointInt3d FinalPosition { get; private set; }

    /// <summary>Whether the piece helped to earn a burst.</summary>
    public bool MakesBurst { get; set; }

    /// <summary>
    /// Zero until a caller sets it after GetFromPool, as with the new total below.
    /// </summary>
    public int ScoreGained { get; set; }
    public int NewTotalScore { get; set; }

    /// <summary>The gem that covered the piece.</summary>
    public LuGemGroup? CoveringGem { get; private set; }

    /// <summary>One entry per projectile when the piece was a burst that fired, otherwise null.</summary>
    public List<LuBoard.BurstDirection.ProjectileType>? BurstDirections { get; set; }

    /// <summary>
    /// Null unless a caller sets it after GetFromPool.
    /// </summary>
    public List<int>? BurstIDs { get; set; }

    /// <summary>Valid only together with the burst directions.</summary>
    public List<ZoPointInt3d>? BurstOriginOffsets { get; set; }

    public LuGemGroup DestroyedGemGroup { get; private set; } = null!;
    public LuGemPiece DestroyedGemPiece { get; private set; } = null!;

    public static LuMoveResultsGemPieceDestroyed GetFromPool(
        float deltaTime,
        Reason initiator,
        ZoPointInt3d finalPosition,
        LuGemPiece destroyedGemPiece,
        LuGemGroup destroyedGemGroup,
        LuGemGroup? coveringGem)
    {
        ZoAssert.AssertIsNotNull(destroyedGemPiece);
        ZoAssert.AssertIsNotNull(destroyedGemGroup);
        // Only Covered requires a covering gem: Covered with null fails the assertion, while
        // FullyMatched passes with or without one.
        ZoAssert.AssertIsTrue(coveringGem is not null || initiator != Reason.Covered);
        var record = Take(deltaTime);
        record.Initiator = initiator;
        record.FinalPosition = finalPosition;
        record.DestroyedGemPiece = destroyedGemPiece;
        record.DestroyedGemGroup = destroyedGemGroup;
        record.CoveringGem = coveringGem;
        // These values are not parameters, so without the reset a reused record would report the
        // score and the burst flag of an earlier piece.
        record.ScoreGained = 0;
        record.NewTotalScore = 0;
        record.MakesBurst = false;
        return record;
    }

    public override string GetSpecificString() =>
        $"{nameof(LuMoveResultsGemPieceDestroyed)}: {DestroyedGemPiece.DebugIdentifier}. Reason: {Initiator}, Final Position: {FinalPosition}";

    private protected override void Clear()
    {
        CoveringGem = null;
        DestroyedGemGroup = null!;
        DestroyedGemPiece = null!;
        // GetFromPool doesn't assign the directions and IDs, so a reused record starts without
        // them only because they are set to null here.
        BurstDirections = null;
        BurstIDs = null;
        MakesBurst = false;
    }
}
