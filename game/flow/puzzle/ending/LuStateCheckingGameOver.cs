using Lumbrel.Presentation;
using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Flow;

/// <summary>Ends a move: shows the completed goals and decides how the level continues.</summary>
public sealed class LuStateCheckingGameOver : LuStateMatchProcessingStep
{
    public const string Name = "LuStateCheckingGameOver";

    private const float PauseBeforeDefeat = 0.5f;

    private LuMoveResults? _checkResults;
    private bool _changedGoals;

    public override string GetName() => Name;

    public override ZoYieldInstruction? DoStart(string prevStateName, object? dataFromPrevState)
    {
        base.DoStart(prevStateName, dataFromPrevState)?.Forget();
        _checkResults = Logic.CheckGameOver();
        return Play(CheckForGoalChanges, "Check for goal changes");
    }

    protected override ZoYieldInstruction GoOn()
    {
        if (Logic.QueuedPatterns_WaitForAction.Count > 0)
            return ZoStateYield.StartState(new LuStateApplyingPatterns(), _changedGoals);
        ZoState next = _changedGoals ? new LuStateShowingGoalStart()
            : Logic.IsWon() || Logic.IsLost() ? new LuStateVictoryCelebrationStart()
            : new LuStateWaitingForAction();
        return ZoStateYield.StartState(next, dataForNextState: null);
    }

    private IEnumerator<ZoYieldInstruction?> CheckForGoalChanges()
    {
        foreach (var goal in _checkResults!.GetResultingActions<LuMoveResultsSetGoal>())
        {
            _changedGoals |= goal.NewGoalName != "";
            yield return WaitForPlaybacks();
            yield return _puzzleHudView.GoalList.Animator.StartState(LuGoalListAnimator.AnimationState.AllGoalItemsCompleted, 0f);
        }
        _checkResults.Dispose();

        if (Logic.DimmerSlides_GoalAdvancementDone.Count > 0 || Logic.TalkBubbles_GoalAdvancementDone.Count > 0
            || Logic.CustomAnimations_GoalAdvancementDone.Count > 0)
        {
            ShowWaitForActionPrompts();
            yield return WaitForPlaybacks();
            ShowGoalAdvancementDonePrompts();
        }

        bool hasEnded = !_changedGoals && Logic.QueuedPatterns_WaitForAction.Count == 0 && (Logic.IsWon() || Logic.IsLost());
        if (hasEnded)
        {
            yield return WaitForPlaybacks();
            if (!Logic.IsWon())
                yield return ZoYield.WaitForSeconds(PauseBeforeDefeat);
        }
        yield return GoOn();
    }

    /// <summary>Pieces that are still on their way to the goal list have to arrive first.</summary>
    private ZoYieldInstruction WaitForPlaybacks() => ZoYield.WaitForLoop(
        () => _controller.AreMatchControllersReadyForGoalPresent() ? ZoYield.Stop : ZoYield.Continue, "Wait for playbacks", stepImmediately: true);
}
