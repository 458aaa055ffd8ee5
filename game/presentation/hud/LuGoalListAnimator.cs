using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;
using ItemState = Lumbrel.Presentation.LuGoalListItemAnimator.AnimationState;

namespace Lumbrel.Presentation;

/// <summary>Animates a goal list as a whole together with its items.</summary>
public sealed class LuGoalListAnimator : LuStateAnimator<LuGoalListAnimator.AnimationState>
{
    [FromTemplate] private LuGoalList _goalList = null!;

    [FromTemplate] public ZoPlayableAnimationData PresentGoalItems, AllGoalItemsCompleted;
    [FromTemplate, MayLoop] public ZoPlayableAnimationData Idle;

    public enum AnimationState
    {
        [LuState(Caption = "Present Goal Items")] PresentGoalItems,
        [LuState(Caption = "All Goal Items Completed")] AllGoalItemsCompleted,
        Idle,
    }

    public override ZoYieldInstruction StartState(AnimationState stateToStart, float startDelay)
    {
        for (int i = 0; i < _goalList.GetNumberOfGoalItems(); i++)
        {
            var item = _goalList.GetGoalItemAtIndex(i)!.Animator;
            if (stateToStart == AnimationState.PresentGoalItems)
            {
                item.StartState(ItemState.PresentGoalItem, 0f).Forget();
                item.QueueState(ItemState.Idle);
            }
            else if (stateToStart == AnimationState.Idle)
                item.StartState(ItemState.Idle, 0f).Forget();
        }
        return base.StartState(stateToStart, startDelay);
    }

    protected override bool SetsFirstFrameAtOnce(float startDelay) => true;
}
