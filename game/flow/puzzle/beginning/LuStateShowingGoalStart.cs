using Lumbrel.Presentation;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;

namespace Lumbrel.Flow;

/// <summary>
/// Presents a new goal in the list above the board, and usually also large in the middle. A press on the spin button doesn't have
/// to wait for that.
/// </summary>
public sealed class LuStateShowingGoalStart : LuStatePuzzleBase
{
    public const string Name = "ShowingGoalStart";

    private LuGoalFlashDialog _goalFlashDialog = null!;

    /// <summary>Whether the dialog is closing. It finishes that even after the end of this state.</summary>
    private bool _autoClosing;

    public override string GetName() => Name;

    public override ZoYieldInstruction? DoStart(string prevStateName, object? dataFromPrevState)
    {
        base.DoStart(prevStateName, dataFromPrevState)?.Forget();
        _goalFlashDialog = ZoSceneManager.FindSceneView<LuGoalFlashDialog>();
        _goalFlashDialog.SetController(this);

        var goal = Logic.LevelDefinition.GetNamedEvent(Logic.GoalEventName);
        PresentGoal(goal);
        if (!Logic.PresentGoal)
        {
            Logic.ApplyUIChanges(Logic.UIChanges_GoalPresent);
            ShowGoalDismissPrompts();
            return GoOn();
        }

        _goalFlashDialog.Activate();
        _goalFlashDialog.EnableButtons();
        if (goal is not null)
        {
            _goalFlashDialog.GoalList.SetGoal(goal);
            _goalFlashDialog.GoalList.Animator.StartState(LuGoalListAnimator.AnimationState.Idle, 0f).Forget();
        }
        return Play(RunMainAnimation, "Run main animation");
    }

    public override ZoYieldInstruction? DoProcessButtonPointerDown(IZoButton button)
    {
        if (button != _puzzleHudView.SpinButton || !CanSpin)
            return ZoYield.ContinueImmediately;
        ReportUIAction(LuMoveResultsUIAction.Reason.SpinButton);
        if (!_autoClosing)
        {
            ShowGoalDismissPrompts();
            _goalFlashDialog.StopMainAnimation();
            CloseDialog();
        }
        return ZoStateYield.StartState(new LuStateSpinning(), dataForNextState: null);
    }

    /// <summary>A press sends the card off. One on pause, goals or score has its own effect, too.</summary>
    public override ZoYieldInstruction? DoProcessButtonClick(IZoButton button)
    {
        if (button != _puzzleHudView.ResumeButton && button != _puzzleHudView.SpinButton)
            _goalFlashDialog.StopMainAnimation();
        return base.DoProcessButtonClick(button);
    }

    /// <summary>Starts the next state after the goal was shown.</summary>
    internal static ZoYieldInstruction StartPlaying(LuGameLogic logic) => logic.QueuedPatterns_WaitForAction.Count == 0
        ? ZoStateYield.StartState(new LuStateCheckingFreeSpin(), dataForNextState: null)
        : ZoStateYield.StartState(new LuStateApplyingPatterns(), dataForNextState: false);

    protected override ZoYieldInstruction GoOn() => StartPlaying(Logic);

    private IEnumerator<ZoYieldInstruction> RunMainAnimation()
    {
        Logic.ApplyUIChanges(Logic.UIChanges_GoalPresent);
        bool isQuiet = Logic.QueuedPatterns_WaitForAction.Count == 0;
        SetBoardButtons(isQuiet && Logic.GetLegalMoves(includeBursts: true).Count > 0);
        _puzzleReelView.EnableButtons();
        SetSpinButton(isQuiet && CanSpin);
        yield return _goalFlashDialog.StartInTransition();

        _goalFlashDialog.DialogShownAudio.Play();
        yield return _goalFlashDialog.PlayMainAnimation();

        ShowGoalDismissPrompts();
        CloseDialog();
        while (_autoClosing)
            yield return ZoYield.Continue;
        yield return GoOn();
    }

    private void CloseDialog()
    {
        _autoClosing = true;
        ZoMasterLoopRunner.Instance.StartLoop(TransitionOut, "Transition Out", immediateFirstStep: true, ZoLoopPhase.Update);
    }

    private IEnumerator<ZoYieldInstruction> TransitionOut()
    {
        yield return _goalFlashDialog.StartOutTransition();
        _goalFlashDialog.SetVisible(false);
        _autoClosing = false;
    }
}
