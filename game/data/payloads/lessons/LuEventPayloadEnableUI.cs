/*
 * Records a requested change in one of two lists of the logic, chosen by phase; Run itself
 * switches no button or square.
 */
using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Data;

/// <summary>Allows or forbids buttons and squares for the rest of the puzzle.</summary>
public sealed class LuEventPayloadEnableUI(
    LuEventPayloadEnableUI.UIType element,
    List<ZoPointInt2d> boardSquares,
    LuGameLogic.UIElementState newState,
    LuEventPayloadEnableUI.Phase phase) : LuEventPayload
{
    /// <summary>
    /// Built once and added again on each run, so the queued entries share one BoardSquares list.
    /// Changing that list later would alter them all.
    /// </summary>
    private readonly UIEnableAction _actionToTake = new(element, boardSquares, newState);

    public enum UIType { SpinButton, AllBoardSquares, SpecificBoardSquares, HammerTrick, ShifterTrick, QuitButton, MenuButton }

    public enum Phase { GoalPresent, WaitForAction }

    public readonly record struct UIEnableAction(UIType Element, List<ZoPointInt2d> BoardSquares, LuGameLogic.UIElementState NewState);

    public override void Run(LuMoveResults resultsToAppendTo, string eventName, LuGameLogic logic)
    {
        // A phase value outside these two adds nothing.
        if (phase == Phase.WaitForAction)
            logic.UIChanges_WaitForAction.Add(_actionToTake);
        else if (phase == Phase.GoalPresent)
            logic.UIChanges_GoalPresent.Add(_actionToTake);
    }
}
