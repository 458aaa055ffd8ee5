/*
 * Holds what level events have put off until later, as plain lists that other code fills, reads
 * and empties. The ending of a list's name groups lists that are used at the same moment, and
 * within such a group several lists describe the same entries side by side. Patterns leave their
 * lists one at a time through DequeueOnePattern, while ClearQueues empties the queues together.
 * Look-ahead copies have lists of their own to work off: TryOut applies the waiting patterns of a
 * copy to see which board they lead to.
 */
using System.Collections;
using Lumbrel.Data;

namespace Lumbrel.Rules;

/// <summary>Lists that level events fill for a later moment. The states of the puzzle and the presentation empty them.</summary>
public sealed partial class LuGameLogic
{
    /// <summary>
    /// Patterns for the main board and for the reels share a list. DequeueOnePattern tells them
    /// apart by TargetBoard and takes the first of the wanted kind, so the order of adding counts
    /// only within a kind.
    /// </summary>
    public List<QueuedPattern> QueuedPatterns_LevelStart { get; } = [];
    /// <summary>
    /// DequeueOnePattern recognizes this list by reference and marks the pieces that its patterns
    /// create. Passing it a copy of the list would skip the marking.
    /// </summary>
    public List<QueuedPattern> QueuedPatterns_BeforePieceDrop { get; } = [];
    /// <summary>
    /// While this list has entries, the count of obstacle hits is made on a copy of the game with
    /// these patterns applied, not on the present board.
    /// </summary>
    public List<QueuedPattern> QueuedPatterns_WaitForAction { get; } = [];

    /// <summary>
    /// Each bubble has its event name at the same index of the matching EventNames list, so the two
    /// must grow and shrink together.
    /// </summary>
    public List<LuConfigTalkBubble> TalkBubbles_UIAction { get; } = [];
    public List<LuConfigTalkBubble> TalkBubbles_WaitForAction { get; } = [];
    public List<LuConfigTalkBubble> TalkBubbles_GoalDismiss { get; } = [];
    public List<LuConfigTalkBubble> TalkBubbles_GoalAdvancementDone { get; } = [];

    // The names of the events that queued the bubbles.
    public List<string> TalkBubbles_UIAction_EventNames { get; } = [];
    public List<string> TalkBubbles_WaitForAction_EventNames { get; } = [];
    public List<string> TalkBubbles_GoalDismiss_EventNames { get; } = [];
    public List<string> TalkBubbles_GoalAdvancementDone_EventNames { get; } = [];

    public List<LuConfigHilightSlide> DimmerSlides_UIAction { get; } = [];
    public List<LuConfigHilightSlide> DimmerSlides_WaitForAction { get; } = [];
    public List<LuConfigHilightSlide> DimmerSlides_GoalDismiss { get; } = [];
    public List<LuConfigHilightSlide> DimmerSlides_GoalAdvancementDone { get; } = [];

    // The number of each animation.
    public List<int> CustomAnimations_LevelLoad { get; } = [];
    /// <summary>
    /// One animation is spread over five lists with the same ending: number, target, wait, trick
    /// count and trick offset. Entry 2 of each describes the same animation, so adding to or
    /// removing from only one of them would shift the others.
    /// </summary>
    public List<int> CustomAnimations_UIAction { get; } = [];
    public List<int> CustomAnimations_WaitForAction { get; } = [];
    public List<int> CustomAnimations_GoalDismiss { get; } = [];
    public List<int> CustomAnimations_GoalAdvancementDone { get; } = [];

    // Whether the animation plays on the heads-up display, otherwise on the board.
    public List<bool> CustomAnimationTargets_LevelLoad { get; } = [];
    public List<bool> CustomAnimationTargets_UIAction { get; } = [];
    public List<bool> CustomAnimationTargets_WaitForAction { get; } = [];
    public List<bool> CustomAnimationTargets_GoalDismiss { get; } = [];
    public List<bool> CustomAnimationTargets_GoalAdvancementDone { get; } = [];

    // Whether the animation waits for the one before it.
    public List<bool> CustomAnimationWaits_LevelLoad { get; } = [];
    public List<bool> CustomAnimationWaits_UIAction { get; } = [];
    public List<bool> CustomAnimationWaits_WaitForAction { get; } = [];
    public List<bool> CustomAnimationWaits_GoalDismiss { get; } = [];
    public List<bool> CustomAnimationWaits_GoalAdvancementDone { get; } = [];

    // Which displayed number of tricks the animation updates.
    public List<LuEventPayloadRunAnimation.TrickType> CustomAnimationTrickCount_LevelLoad { get; } = [];
    public List<LuEventPayloadRunAnimation.TrickType> CustomAnimationTrickCount_UIAction { get; } = [];
    public List<LuEventPayloadRunAnimation.TrickType> CustomAnimationTrickCount_WaitForAction { get; } = [];
    public List<LuEventPayloadRunAnimation.TrickType> CustomAnimationTrickCount_GoalDismiss { get; } = [];
    public List<LuEventPayloadRunAnimation.TrickType> CustomAnimationTrickCount_GoalAdvancementDone { get; } = [];

    // The displayed number minus the real one.
    public List<int> CustomAnimationTrickOffset_LevelLoad { get; } = [];
    /// <summary>
    /// With 10 real tricks, an offset of -3 displays 7.
    /// </summary>
    public List<int> CustomAnimationTrickOffset_UIAction { get; } = [];
    public List<int> CustomAnimationTrickOffset_WaitForAction { get; } = [];
    public List<int> CustomAnimationTrickOffset_GoalDismiss { get; } = [];
    public List<int> CustomAnimationTrickOffset_GoalAdvancementDone { get; } = [];

    // These two lists are applied as a whole each time, and never emptied.
    public List<LuEventPayloadEnableUI.UIEnableAction> UIChanges_WaitForAction { get; } = [];
    public List<LuEventPayloadEnableUI.UIEnableAction> UIChanges_GoalPresent { get; } = [];

    /// <summary>
    /// Entries that belong together sit in separate lists, so all of them are emptied in one go and
    /// no index is left without its partners. A new queue has to be added here by hand. The two
    /// UIChanges lists are left out on purpose, since they keep their content.
    /// </summary>
    private void ClearQueues()
    {
        // The lists differ in element type; the non-generic IList is what they share and is enough
        // for Clear.
        foreach (var queue in (ReadOnlySpan<IList>)
        [
            QueuedPatterns_LevelStart, QueuedPatterns_BeforePieceDrop, QueuedPatterns_WaitForAction, TalkBubbles_UIAction,
            TalkBubbles_UIAction_EventNames, DimmerSlides_UIAction, TalkBubbles_WaitForAction, TalkBubbles_WaitForAction_EventNames,
            DimmerSlides_WaitForAction, TalkBubbles_GoalDismiss, TalkBubbles_GoalDismiss_EventNames, DimmerSlides_GoalDismiss,
            TalkBubbles_GoalAdvancementDone, TalkBubbles_GoalAdvancementDone_EventNames, DimmerSlides_GoalAdvancementDone,
            CustomAnimations_LevelLoad, CustomAnimationTargets_LevelLoad, CustomAnimationWaits_LevelLoad,
            CustomAnimationTrickCount_LevelLoad, CustomAnimationTrickOffset_LevelLoad, CustomAnimations_UIAction,
            CustomAnimationTargets_UIAction, CustomAnimationWaits_UIAction, CustomAnimationTrickCount_UIAction,
            CustomAnimationTrickOffset_UIAction, CustomAnimations_WaitForAction, CustomAnimationTargets_WaitForAction,
            CustomAnimationWaits_WaitForAction, CustomAnimationTrickCount_WaitForAction, CustomAnimationTrickOffset_WaitForAction,
            CustomAnimations_GoalDismiss, CustomAnimationTargets_GoalDismiss, CustomAnimationWaits_GoalDismiss,
            CustomAnimationTrickCount_GoalDismiss, CustomAnimationTrickOffset_GoalDismiss, CustomAnimations_GoalAdvancementDone,
            CustomAnimationTargets_GoalAdvancementDone, CustomAnimationWaits_GoalAdvancementDone,
            CustomAnimationTrickCount_GoalAdvancementDone, CustomAnimationTrickOffset_GoalAdvancementDone,
        ])
        {
            // Empties the list object itself. The properties have no setter, so code that holds on
            // to a list goes on seeing the current queue.
            queue.Clear();
        }
    }
}
