using Lumbrel.Backend;
using Lumbrel.Data;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using PositionMode = Lumbrel.Data.LuEventPayloadOverrideHint.PositionMode;
using TimeMode = Lumbrel.Data.LuEventPayloadOverrideHint.TimeMode;
using UIElementState = Lumbrel.Rules.LuGameLogic.UIElementState;

namespace Lumbrel.Flow;

/// <summary>The player's turn: enables the buttons, shows hints, and starts the state for each of the player's actions.</summary>
public sealed partial class LuStateWaitingForAction : LuStatePuzzleBase
{
    public const string Name = "Waiting For Action";

    public override string GetName() => Name;

    public override ZoYieldInstruction? DoStart(string prevStateName, object? dataFromPrevState)
    {
        var answer = base.DoStart(prevStateName, dataFromPrevState);
        var pressed = _controller.PressedAhead;
        _controller.PressedAhead = null;
        if (IsTimeUp || pressed == _puzzleHudView.EndButton)
            return EndLevel();
        if (Logic.SpinAtNextOpportunity)
        {
            _puzzleReelView.AutoSpinAudio.Play();
            return ZoStateYield.StartState(new LuStateSpinning(), dataForNextState: null);
        }
        if (Logic.ApplyBoostsNow)
            return ZoStateYield.StartState(new LuStateIntroducingBoosts(), dataForNextState: null);

        if (pressed == _puzzleHudView.SpinButton && CanSpin)
            return StartSpinning();

        // No dialog may open under the panel that greets a returning player.
        if (pressed is not null && pressed != _puzzleHudView.SpinButton && !_puzzleHudView.PauseResumePanel.Active)
            OnButtonClick(pressed);

        WatchTime();
        EnableButtons();
        SetUpButtons();
        ShowWaitForActionPrompts();
        TakeContinueButton();
        SetUpHintTimer();
        StartLoop(CheckForHint, "Check for Hint", immediateFirstStep: true, ZoLoopPhase.Update);
        return answer;
    }

    public override void DoPause(string nextStateName)
    {
        _puzzleHudView.PuzzleTimer.Pause();
        _puzzleBoardView.PutAway(true);
        _controller.PauseHintTimer();
        base.DoPause(nextStateName);
    }

    public override ZoYieldInstruction? DoResume(string prevStateName, object? dataFromPrevState)
    {
        _puzzleBoardView.PutAway(false);
        _controller.ResumeHintTimer();
        if (dataFromPrevState == LuStatePauseDialog.QuitButtonPressed)
            return EndLevel(dataFromPrevState);
        _puzzleHudView.PuzzleTimer.Resume();
        if (Logic.LimitNumPauses && Logic.PausesRemaining <= 0)
            _puzzleHudView.PauseButton.Object.Active = false;
        return base.DoResume(prevStateName, dataFromPrevState);
    }

    public override void DoStop(string nextStateName)
    {
        // This is also needed when the time is up or the player ends the level, because no later state removes the hint.
        ClearHint();
        base.DoStop(nextStateName);
    }

    /// <summary>Enables buttons and squares as the level's events request it, or else as the rules allow it.</summary>
    private void SetUpButtons()
    {
        var (shifter, hammer) = (_puzzleHudView.ShifterButton, _puzzleHudView.HammerButton);
        bool couldSpin = _puzzleHudView.SpinButton.interactable;
        Logic.ApplyUIChanges(Logic.UIChanges_WaitForAction);
        if (Logic.SpinButtonState != UIElementState.Disabled && Logic.SpinsRemaining < 1 && Logic.CanSpin())
            OfferSpin();
        else
            SetSpinButton(ruled: CanSpin);

        bool isMainSequence = Logic.CurrentSpot?.Mode == LuProgressSpot.GameMode.MainSequence;
        _puzzleHudView.SetHammerValue(LuPlayerManager.Data.GetPowerupTotal(ConsumableType.Hammer), Logic.InfiniteHammers);
        hammer.interactable = IsUsable(Logic.HammerButtonState, ruled: !isMainSequence && Logic.HasPerformedOneSpin);
        _puzzleHudView.SetShifterValue(LuPlayerManager.Data.GetPowerupTotal(ConsumableType.Shifter), Logic.InfiniteShifters);
        shifter.interactable = IsUsable(Logic.ShifterButtonState, ruled: !isMainSequence && HasReelGem());
        ShowTricksWithSpin(couldSpin);
        SetBoardButtons(ruled: true);
    }

    /// <summary>There are no spins left, so the next one has to be bought. The spin button itself must not give one for free.</summary>
    private void OfferSpin()
    {
        if (!_puzzleHudView.ShowingPayForSpins)
            _puzzleHudView.DisableSpinButton().Forget();
        _puzzleHudView.EnablePayForSpinsUI(doShow: true, Logic.GetPayForSpinScore(), Logic.CanAffordToPayForSpin()).Forget();
    }

    private void SetUpHintTimer()
    {
        bool hasTarget = Logic.HintTarget != ZoPointInt2d.Min;
        if (hasTarget && !_controller.HasHintTimerFired() && !_controller.IsHintTimerRunning() && Logic.HintTimeMode != TimeMode.Disabled)
            _controller.StartHintTimer(Logic.HintTime);
        else if (!hasTarget && Logic.HintPositionMode == PositionMode.Programmatic && Logic.HintTimeMode == TimeMode.Programmatic)
            _controller.StartHintTimer(Logic.HintTime * 2f);
    }
}
