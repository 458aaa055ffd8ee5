/*
 * Records one input of the player: which control was used and the square it concerns. GetFromPool
 * fills both into a record from the calling thread's pool.
 */
using Zorlane.Engine.Core;

namespace Lumbrel.Rules;

/// <summary>The player used the interface.</summary>
public sealed class LuMoveResultsUIAction : LuMoveResults<LuMoveResultsUIAction>
{
    public enum Reason
    {
        SpinButton,
        BoardCell,
        HammerTrick,
        ShifterTrick,
        ContinueButton,
    }

    public Reason Initiator { get; private set; }

    /// <summary>The square that the action concerns.</summary>
    public ZoPointInt2d BoardPosition { get; private set; }

    /// <summary>
    /// A position must be passed for every reason, SpinButton included, and is stored unchecked.
    /// </summary>
    public static LuMoveResultsUIAction GetFromPool(float deltaTime, Reason initiator, ZoPointInt2d boardPosition)
    {
        var record = Take(deltaTime);
        record.Initiator = initiator;
        record.BoardPosition = boardPosition;
        return record;
    }

    public override string GetSpecificString() =>
        $"{nameof(LuMoveResultsUIAction)}: {Initiator}";
}
