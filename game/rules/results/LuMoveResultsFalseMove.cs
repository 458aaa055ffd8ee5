/*
 * Records why a shot was refused, with the squares and groups involved. GetFromPool checks that
 * the groups fit the reason, takes a record and sets each property of this class, so nothing shows
 * through from an earlier use. Clear drops the group references again.
 */
using Zorlane.Engine.Core;

namespace Lumbrel.Rules;

/// <summary>A shot that was refused.</summary>
public sealed class LuMoveResultsFalseMove : LuMoveResults<LuMoveResultsFalseMove>
{
    public enum Reason
    {
        NotEnoughMatches,
        CantCoverTarget,
        NotOnBoard,
        NoGemToShoot,
        TappableObject,
    }

    public Reason Initiator { get; private set; }

    /// <summary>The tapped square.</summary>
    public ZoPointInt2d TargetCell { get; private set; }

    /// <summary>The reel that the gem would have come from.</summary>
    public ZoPointInt3d SourceCell { get; private set; }

    public LuGemGroup? MovedGem { get; private set; }
    public LuGemGroup? SourceOfCantCover { get; private set; }

    public static LuMoveResultsFalseMove GetFromPool(
        float deltaTime,
        Reason initiator,
        ZoPointInt3d sourceCell,
        ZoPointInt2d targetCell,
        LuGemGroup? movedGem,
        LuGemGroup? sourceOfCantCover)
    {
        // CantCoverTarget is the one reason that needs this group; with the others it may be null.
        ZoAssert.AssertIsTrue(sourceOfCantCover is not null || initiator != Reason.CantCoverTarget);
        // CantCoverTarget and NotEnoughMatches need the moved gem, while NotOnBoard, NoGemToShoot
        // and TappableObject may come with null.
        ZoAssert.AssertIsTrue(movedGem is not null || initiator is not (Reason.CantCoverTarget or Reason.NotEnoughMatches));
        var record = Take(deltaTime);
        record.Initiator = initiator;
        record.SourceCell = sourceCell;
        record.TargetCell = targetCell;
        record.MovedGem = movedGem;
        record.SourceOfCantCover = sourceOfCantCover;
        return record;
    }

    public override string GetSpecificString() =>
        $"{nameof(LuMoveResultsFalseMove)}: Reason: {Initiator}, Target Position: {TargetCell}";

    /// <summary>
    /// The reason and the cells keep their old values until GetFromPool overwrites them.
    /// </summary>
    private protected override void Clear()
    {
        MovedGem = null;
        SourceOfCantCover = null;
    }
}
