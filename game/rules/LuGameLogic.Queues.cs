using Lumbrel.Data;

namespace Lumbrel.Rules;

/// <summary>What level events queue for a later moment; the puzzle's states and the presentation take it from here.</summary>
public sealed partial class LuGameLogic
{
    public List<QueuedPattern> QueuedPatterns_LevelStart { get; } = [];
    public List<QueuedPattern> QueuedPatterns_BeforePieceDrop { get; } = [];
    public List<QueuedPattern> QueuedPatterns_WaitForAction { get; } = [];

    public List<LuConfigTalkBubble> TalkBubbles_UIAction { get; } = [];
    public List<LuConfigTalkBubble> TalkBubbles_WaitForAction { get; } = [];
    public List<LuConfigTalkBubble> TalkBubbles_GoalDismiss { get; } = [];
    public List<LuConfigTalkBubble> TalkBubbles_GoalAdvancementDone { get; } = [];

    // The events that queued them.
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
    public List<int> CustomAnimations_UIAction { get; } = [];
    public List<int> CustomAnimations_WaitForAction { get; } = [];
    public List<int> CustomAnimations_GoalDismiss { get; } = [];
    public List<int> CustomAnimations_GoalAdvancementDone { get; } = [];

    // Whether it runs on the heads-up display, else on the board.
    public List<bool> CustomAnimationTargets_LevelLoad { get; } = [];
    public List<bool> CustomAnimationTargets_UIAction { get; } = [];
    public List<bool> CustomAnimationTargets_WaitForAction { get; } = [];
    public List<bool> CustomAnimationTargets_GoalDismiss { get; } = [];
    public List<bool> CustomAnimationTargets_GoalAdvancementDone { get; } = [];

    // Whether it waits for the one before it.
    public List<bool> CustomAnimationWaits_LevelLoad { get; } = [];
    public List<bool> CustomAnimationWaits_UIAction { get; } = [];
    public List<bool> CustomAnimationWaits_WaitForAction { get; } = [];
    public List<bool> CustomAnimationWaits_GoalDismiss { get; } = [];
    public List<bool> CustomAnimationWaits_GoalAdvancementDone { get; } = [];

    // The shown trick count that it updates.
    public List<LuEventPayloadRunAnimation.TrickType> CustomAnimationTrickCount_LevelLoad { get; } = [];
    public List<LuEventPayloadRunAnimation.TrickType> CustomAnimationTrickCount_UIAction { get; } = [];
    public List<LuEventPayloadRunAnimation.TrickType> CustomAnimationTrickCount_WaitForAction { get; } = [];
    public List<LuEventPayloadRunAnimation.TrickType> CustomAnimationTrickCount_GoalDismiss { get; } = [];
    public List<LuEventPayloadRunAnimation.TrickType> CustomAnimationTrickCount_GoalAdvancementDone { get; } = [];

    // By how much the shown count differs from the real one.
    public List<int> CustomAnimationTrickOffset_LevelLoad { get; } = [];
    public List<int> CustomAnimationTrickOffset_UIAction { get; } = [];
    public List<int> CustomAnimationTrickOffset_WaitForAction { get; } = [];
    public List<int> CustomAnimationTrickOffset_GoalDismiss { get; } = [];
    public List<int> CustomAnimationTrickOffset_GoalAdvancementDone { get; } = [];

    // These two are applied whole again and again, and never emptied.
    public List<LuEventPayloadEnableUI.UIEnableAction> UIChanges_WaitForAction { get; } = [];
    public List<LuEventPayloadEnableUI.UIEnableAction> UIChanges_GoalPresent { get; } = [];

    private void ClearQueues()
    {
        QueuedPatterns_LevelStart.Clear();
        QueuedPatterns_BeforePieceDrop.Clear();
        QueuedPatterns_WaitForAction.Clear();
        TalkBubbles_UIAction.Clear();
        TalkBubbles_UIAction_EventNames.Clear();
        DimmerSlides_UIAction.Clear();
        TalkBubbles_WaitForAction.Clear();
        TalkBubbles_WaitForAction_EventNames.Clear();
        DimmerSlides_WaitForAction.Clear();
        TalkBubbles_GoalDismiss.Clear();
        TalkBubbles_GoalDismiss_EventNames.Clear();
        DimmerSlides_GoalDismiss.Clear();
        TalkBubbles_GoalAdvancementDone.Clear();
        TalkBubbles_GoalAdvancementDone_EventNames.Clear();
        DimmerSlides_GoalAdvancementDone.Clear();
        CustomAnimations_LevelLoad.Clear();
        CustomAnimationTargets_LevelLoad.Clear();
        CustomAnimationWaits_LevelLoad.Clear();
        CustomAnimationTrickCount_LevelLoad.Clear();
        CustomAnimationTrickOffset_LevelLoad.Clear();
        CustomAnimations_UIAction.Clear();
        CustomAnimationTargets_UIAction.Clear();
        CustomAnimationWaits_UIAction.Clear();
        CustomAnimationTrickCount_UIAction.Clear();
        CustomAnimationTrickOffset_UIAction.Clear();
        CustomAnimations_WaitForAction.Clear();
        CustomAnimationTargets_WaitForAction.Clear();
        CustomAnimationWaits_WaitForAction.Clear();
        CustomAnimationTrickCount_WaitForAction.Clear();
        CustomAnimationTrickOffset_WaitForAction.Clear();
        CustomAnimations_GoalDismiss.Clear();
        CustomAnimationTargets_GoalDismiss.Clear();
        CustomAnimationWaits_GoalDismiss.Clear();
        CustomAnimationTrickCount_GoalDismiss.Clear();
        CustomAnimationTrickOffset_GoalDismiss.Clear();
        CustomAnimations_GoalAdvancementDone.Clear();
        CustomAnimationTargets_GoalAdvancementDone.Clear();
        CustomAnimationWaits_GoalAdvancementDone.Clear();
        CustomAnimationTrickCount_GoalAdvancementDone.Clear();
        CustomAnimationTrickOffset_GoalAdvancementDone.Clear();
    }
}
