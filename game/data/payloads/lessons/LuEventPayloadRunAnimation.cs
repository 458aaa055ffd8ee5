/*
 * Appends one animation entry to the lists that the logic keeps for the chosen phase. A phase has
 * five parallel lists, for number, target, wait flag, trick type and offset, and one entry
 * occupies the same index in all five. Run picks the set of lists and Queue fills it; nothing is
 * played here.
 */
using Lumbrel.Rules;

namespace Lumbrel.Data;

/// <summary>Queues a numbered animation of the heads-up display or the board for a phase of the turn.</summary>
public sealed class LuEventPayloadRunAnimation(
    LuEventPayloadRunAnimation.Phase phase,
    int entryNumber,
    LuEventPayloadRunAnimation.Scene scene,
    bool waitForPrevious,
    LuEventPayloadRunAnimation.TrickType updateTrickCount,
    int deltaFromRealTricks) : LuEventPayload
{
    public enum Phase { OnLoad, UIAction, GoalDismiss, WaitForAction, GoalAdvancementDone }

    public enum Scene { PuzzleHud, PuzzleBoard }

    public enum TrickType { Hammer, Shifter, None }

    public override void Run(LuMoveResults resultsToAppendTo, string eventName, LuGameLogic logic)
    {
        // A phase value without a case queues nothing.
        switch (phase)
        {
            case Phase.OnLoad:
                // Keep the argument order: targets and waits are both lists of bool, and numbers
                // and offsets both lists of int, so the compiler would accept a swap.
                Queue(logic.CustomAnimations_LevelLoad, logic.CustomAnimationTargets_LevelLoad, logic.CustomAnimationWaits_LevelLoad,
                    logic.CustomAnimationTrickCount_LevelLoad, logic.CustomAnimationTrickOffset_LevelLoad);
                break;
            case Phase.UIAction:
                Queue(logic.CustomAnimations_UIAction, logic.CustomAnimationTargets_UIAction, logic.CustomAnimationWaits_UIAction,
                    logic.CustomAnimationTrickCount_UIAction, logic.CustomAnimationTrickOffset_UIAction);
                break;
            case Phase.GoalDismiss:
                Queue(logic.CustomAnimations_GoalDismiss, logic.CustomAnimationTargets_GoalDismiss, logic.CustomAnimationWaits_GoalDismiss,
                    logic.CustomAnimationTrickCount_GoalDismiss, logic.CustomAnimationTrickOffset_GoalDismiss);
                break;
            case Phase.WaitForAction:
                Queue(logic.CustomAnimations_WaitForAction, logic.CustomAnimationTargets_WaitForAction, logic.CustomAnimationWaits_WaitForAction,
                    logic.CustomAnimationTrickCount_WaitForAction, logic.CustomAnimationTrickOffset_WaitForAction);
                break;
            case Phase.GoalAdvancementDone:
                Queue(logic.CustomAnimations_GoalAdvancementDone, logic.CustomAnimationTargets_GoalAdvancementDone,
                    logic.CustomAnimationWaits_GoalAdvancementDone, logic.CustomAnimationTrickCount_GoalAdvancementDone,
                    logic.CustomAnimationTrickOffset_GoalAdvancementDone);
                break;
        }
    }

    /// <summary>
    /// Adds to all five lists on each call, since leaving one out would shift later entries against
    /// each other. Number 3 on PuzzleBoard with no wait, None and offset 0 appends 3, false, false,
    /// None and 0.
    /// </summary>
    private void Queue(List<int> animations, List<bool> onHud, List<bool> waits, List<TrickType> trickCounts, List<int> offsets)
    {
        animations.Add(entryNumber);
        // Two scenes fit in one flag: true is the heads-up display, false the board.
        onHud.Add(scene == Scene.PuzzleHud);
        waits.Add(waitForPrevious);
        trickCounts.Add(updateTrickCount);
        offsets.Add(deltaFromRealTricks);
    }
}
