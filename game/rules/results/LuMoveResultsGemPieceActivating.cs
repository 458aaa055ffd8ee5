/*
 * Records which piece of which group is chomping or about to, and at which position. GetFromPool
 * insists on both the piece and its group, then sets each property of this class on a record from
 * the pool. Clear drops the two references.
 */
using Zorlane.Engine.Core;

namespace Lumbrel.Rules;

/// <summary>A chomper prepares to chomp, or chomps.</summary>
public sealed class LuMoveResultsGemPieceActivating : LuMoveResults<LuMoveResultsGemPieceActivating>
{
    public enum Reason
    {
        Chomping,
        PreparingToChomp,
    }

    public Reason Initiator { get; private set; }
    public ZoPointInt3d InitialPosition { get; private set; }
    public LuGemPiece AffectedPiece { get; private set; } = null!;
    public LuGemGroup OwnerGroup { get; private set; } = null!;

    public static LuMoveResultsGemPieceActivating GetFromPool(
        float deltaTime,
        Reason initiator,
        ZoPointInt3d initialPosition,
        LuGemPiece affectedPiece,
        LuGemGroup ownerGroup)
    {
        ZoAssert.AssertIsNotNull(affectedPiece);
        // The text of the record reads OwnerGroup.DebugID, which would fail on null.
        ZoAssert.AssertIsNotNull(ownerGroup);
        var record = Take(deltaTime);
        record.Initiator = initiator;
        record.InitialPosition = initialPosition;
        record.AffectedPiece = affectedPiece;
        record.OwnerGroup = ownerGroup;
        return record;
    }

    public override string GetSpecificString() =>
        $"{nameof(LuMoveResultsGemPieceActivating)}: Reason: {Initiator}, Initial Position: {InitialPosition} Owning Group: {OwnerGroup.DebugID}";

    /// <summary>
    /// After this the record can't be printed until GetFromPool has filled it again, because
    /// OwnerGroup is null.
    /// </summary>
    private protected override void Clear()
    {
        AffectedPiece = null!;
        OwnerGroup = null!;
    }
}
