/*
 * Records where a group went, why and how fast. GetFromPool refuses a null group, takes a record
 * and sets each property of this class, so an earlier move leaves no trace. Clear lets go of the
 * group.
 */
using System.Globalization;
using Zorlane.Engine.Core;

namespace Lumbrel.Rules;

/// <summary>A group moved to another square: shot, fallen or shifted.</summary>
public sealed class LuMoveResultsGemGroupMoved : LuMoveResults<LuMoveResultsGemGroupMoved>
{
    public enum Reason
    {
        ShotByPlayer,
        PieceDrop,
        ShiftedByPlayer,
        DisplacedByShifter,
    }

    public Reason Initiator { get; private set; }
    public ZoPointInt3d InitialPosition { get; private set; }
    public ZoPointInt3d FinalPosition { get; private set; }

    /// <summary>Squares per second.</summary>
    public float Speed { get; private set; }

    public LuGemGroup MovedGem { get; private set; } = null!;

    public static LuMoveResultsGemGroupMoved GetFromPool(
        float deltaTime,
        Reason initiator,
        ZoPointInt3d initialPosition,
        ZoPointInt3d finalPosition,
        LuGemGroup movedGem,
        float speed)
    {
        // GetSpecificString reads MovedGem.DebugID without a check of its own, so it relies on
        // this one.
        ZoAssert.AssertIsNotNull(movedGem);
        var record = Take(deltaTime);
        record.Initiator = initiator;
        record.InitialPosition = initialPosition;
        record.FinalPosition = finalPosition;
        record.MovedGem = movedGem;
        record.Speed = speed;
        return record;
    }

    /// <summary>
    /// The invariant culture writes a speed of 2.5 as "2.5" even where the system uses a decimal
    /// comma.
    /// </summary>
    public override string GetSpecificString() =>
        string.Create(CultureInfo.InvariantCulture, $"{nameof(LuMoveResultsGemGroupMoved)}: Reason: {Initiator}, Initial Position: {InitialPosition}, Final Position: {FinalPosition} Piece ID: {MovedGem.DebugID} Speed: {Speed}");

    /// <summary>
    /// Reason, positions and speed aren't reset here; the next GetFromPool replaces them.
    /// </summary>
    private protected override void Clear()
    {
        MovedGem = null!;
    }
}
