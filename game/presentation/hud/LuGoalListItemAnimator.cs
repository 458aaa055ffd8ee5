using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;
using GroupState = Lumbrel.Presentation.LuGemGroupAnimator.AnimationState;
using PieceState = Lumbrel.Presentation.LuGemPieceAnimator.AnimationState;

namespace Lumbrel.Presentation;

/// <summary>Animates an item of a goal list together with its gem.</summary>
public sealed class LuGoalListItemAnimator : LuStateAnimator<LuGoalListItemAnimator.AnimationState>
{
    [FromTemplate] private LuGoalListItem _goalListItem = null!;

    [FromTemplate] public ZoPlayableAnimationData PresentGoalItem, UpdateGoalItem, GoalItemCompleted;
    [FromTemplate, MayLoop] public ZoPlayableAnimationData Idle;
    [FromTemplate] public ZoAudioClip? PresentGoalItemAudio, IdleAudio, UpdateGoalItemAudio, GoalItemCompletedAudio;

    public enum AnimationState
    {
        [LuState(Caption = "Present Goal Item")] PresentGoalItem,
        Idle,
        [LuState(Caption = "Update Goal Item")] UpdateGoalItem,
        [LuState(Caption = "Goal Item Completed")] GoalItemCompleted,
    }

    public override ZoYieldInstruction StartState(AnimationState stateToStart, float startDelay)
    {
        if (_goalListItem.GetGemView() is { } gem && gem.IsAlive())
            Animate(gem, stateToStart);
        return base.StartState(stateToStart, startDelay);
    }

    protected override bool SetsFirstFrameAtOnce(float startDelay) => true;

    private void Animate(LuGemGroupView gem, AnimationState itemState)
    {
        switch (itemState)
        {
            case AnimationState.PresentGoalItem:
                PresentGoalItemAudio.Play();
                Play(gem, GroupState.PresentGoal, PieceState.PresentGoal, isFollowedByIdle: true);
                break;
            case AnimationState.Idle:
                Play(gem, GroupState.IdleGoal, PieceState.IdleGoal, isFollowedByIdle: false);
                break;
            case AnimationState.UpdateGoalItem:
                Play(gem, GroupState.GoalProgress, PieceState.GoalProgress, isFollowedByIdle: true);
                break;
        }
    }

    private static void Play(LuGemGroupView gem, GroupState groupState, PieceState pieceState, bool isFollowedByIdle)
    {
        gem.Animator.StartState(groupState, 0f).Forget();
        if (isFollowedByIdle)
            gem.Animator.QueueState(GroupState.IdleGoal);
        foreach (var piece in gem.PieceViews)
        {
            piece.StartStateForAllAnimators(pieceState, 0f).Forget();
            if (isFollowedByIdle)
                piece.QueueStateForAllAnimators(PieceState.IdleGoal);
        }
    }
}
