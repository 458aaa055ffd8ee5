using Lumbrel.Data;
using Lumbrel.Presentation;
using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Flow;

/// <summary>Shows the texts and highlights of a level's events, each in its phase of the turn.</summary>
public abstract partial class LuStatePuzzleBase
{
    /// <summary>Reports an action of the player to the level's events and plays their reactions.</summary>
    protected void ReportUIAction(LuMoveResultsUIAction.Reason action, ZoPointInt2d square = default)
    {
        _tutorialBubbleManager.HideExplanation(atOnce: true);
        Logic.OnUIAction(action, square).Dispose();
        ShowPrompts(
            Logic.TalkBubbles_UIAction, Logic.TalkBubbles_UIAction_EventNames, Logic.DimmerSlides_UIAction, Logic.CustomAnimations_UIAction,
            Logic.CustomAnimationTargets_UIAction, Logic.CustomAnimationWaits_UIAction, Logic.CustomAnimationTrickCount_UIAction,
            Logic.CustomAnimationTrickOffset_UIAction);
    }

    protected void ShowWaitForActionPrompts() => ShowPrompts(
        Logic.TalkBubbles_WaitForAction, Logic.TalkBubbles_WaitForAction_EventNames, Logic.DimmerSlides_WaitForAction, Logic.CustomAnimations_WaitForAction,
        Logic.CustomAnimationTargets_WaitForAction, Logic.CustomAnimationWaits_WaitForAction, Logic.CustomAnimationTrickCount_WaitForAction,
        Logic.CustomAnimationTrickOffset_WaitForAction);

    protected void ShowGoalDismissPrompts() => ShowPrompts(
        Logic.TalkBubbles_GoalDismiss, Logic.TalkBubbles_GoalDismiss_EventNames, Logic.DimmerSlides_GoalDismiss, Logic.CustomAnimations_GoalDismiss,
        Logic.CustomAnimationTargets_GoalDismiss, Logic.CustomAnimationWaits_GoalDismiss, Logic.CustomAnimationTrickCount_GoalDismiss,
        Logic.CustomAnimationTrickOffset_GoalDismiss);

    protected void ShowGoalAdvancementDonePrompts() => ShowPrompts(
        Logic.TalkBubbles_GoalAdvancementDone, Logic.TalkBubbles_GoalAdvancementDone_EventNames, Logic.DimmerSlides_GoalAdvancementDone,
        Logic.CustomAnimations_GoalAdvancementDone, Logic.CustomAnimationTargets_GoalAdvancementDone, Logic.CustomAnimationWaits_GoalAdvancementDone,
        Logic.CustomAnimationTrickCount_GoalAdvancementDone, Logic.CustomAnimationTrickOffset_GoalAdvancementDone);

    /// <summary>Shows a goal in the list above the board.</summary>
    protected void PresentGoal(LuGameEvent? goal)
    {
        var list = _puzzleHudView.GoalList;
        list.SetGoal(goal);
        list.Animator.StartState(LuGoalListAnimator.AnimationState.PresentGoalItems, 0f).Forget();
        list.Animator.QueueState(LuGoalListAnimator.AnimationState.Idle);
    }

    private void ShowPrompts(
        List<LuConfigTalkBubble> talkBubbles, List<string> talkBubbleEventNames, List<LuConfigHilightSlide> dimmerSlides, List<int> animations,
        List<bool> animationTargets, List<bool> animationWaits, List<LuEventPayloadRunAnimation.TrickType> trickCounts, List<int> trickOffsets)
    {
        _controller.UpdateTalkBubbles(talkBubbles, talkBubbleEventNames);
        _controller.UpdateHilights(dimmerSlides);
        _controller.UpdateCustomAnimations(animations, animationTargets, animationWaits, trickCounts, trickOffsets);
    }
}
