/*
 * Compares each user interface record with the configured kind of action and latches when one
 * fits. The latch holds until the owning event fires and resets it, so the action may come before
 * the event's other conditions are met.
 */
using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Data;

/// <summary>Waits for the player to use a button or a square.</summary>
public sealed class LuEventConditionUIAction(LuEventConditionUIAction.UIType buttonType, List<ZoPointInt2d> possibleSquares) : LuTriggerEventCondition
{
    public enum UIType { SpinButton, AnyBoardSquare, LegalBoardSquare, SpecificBoardSquare, HammerTrick, ShifterTrick, ContinueButton }

    public override bool CheckForMet(LuMoveResults results, LuGameLogic logic, LuGameEvent owningEvent)
    {
        // An action that doesn't fit returns false but leaves an earlier trigger in place.
        if (results is not LuMoveResultsUIAction action || !Fits(action, logic))
            return false;
        Triggered = true;
        return true;
    }

    /// <summary>
    /// Legality is asked of the game logic when the record is checked, so the same square can fit
    /// at one time and not at another. The list of squares matters for SpecificBoardSquare alone.
    /// </summary>
    private bool Fits(LuMoveResultsUIAction action, LuGameLogic logic) => buttonType switch
    {
        UIType.SpinButton => action.Initiator == LuMoveResultsUIAction.Reason.SpinButton,
        UIType.AnyBoardSquare => action.Initiator == LuMoveResultsUIAction.Reason.BoardCell,
        UIType.LegalBoardSquare => action.Initiator == LuMoveResultsUIAction.Reason.BoardCell
            && logic.GetMoveType(action.BoardPosition) != LuGameLogic.MoveType.Illegal,
        UIType.SpecificBoardSquare => action.Initiator == LuMoveResultsUIAction.Reason.BoardCell && possibleSquares.Contains(action.BoardPosition),
        UIType.HammerTrick => action.Initiator == LuMoveResultsUIAction.Reason.HammerTrick,
        UIType.ShifterTrick => action.Initiator == LuMoveResultsUIAction.Reason.ShifterTrick,
        UIType.ContinueButton => action.Initiator == LuMoveResultsUIAction.Reason.ContinueButton,
        _ => false,
    };
}
