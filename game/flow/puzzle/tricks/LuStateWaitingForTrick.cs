using Lumbrel.Backend;
using Lumbrel.Presentation;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Reason = Lumbrel.Rules.LuMoveResultsUIAction.Reason;

namespace Lumbrel.Flow;

/// <summary>The base of aiming the hammer and the shifter. A second press on the trick's own button cancels it.</summary>
public abstract class LuStateWaitingForTrick : LuStatePuzzleBase
{
    protected abstract IZoButton Toggle { get; }

    protected abstract LuInOutAnimator? Effects { get; }

    protected abstract Reason Action { get; }

    public override ZoYieldInstruction? DoStart(string prevStateName, object? dataFromPrevState)
    {
        var answer = base.DoStart(prevStateName, dataFromPrevState);
        _puzzleHudView.DisableSpinButton().Forget();
        Effects?.StartTransitionIn().Forget();
        TakeContinueButton();
        WatchTime();

        Logic.ApplyUIChanges(Logic.UIChanges_WaitForAction);
        bool isMainSequence = Logic.CurrentSpot?.Mode == LuProgressSpot.GameMode.MainSequence;
        _puzzleHudView.HammerButton.interactable = IsUsable(Logic.HammerButtonState, ruled: !isMainSequence);
        _puzzleHudView.ShifterButton.interactable = IsUsable(Logic.ShifterButtonState, ruled: !isMainSequence && HasReelGem());
        return answer;
    }

    public override ZoYieldInstruction? DoProcessButtonClick(IZoButton button)
    {
        if (button == Toggle)
        {
            ReportUIAction(Action);
            Effects?.StartTransitionOut().Forget();
            return ZoStateYield.StartState(new LuStateWaitingForAction(), dataForNextState: null);
        }
        if (button == _tutorialBubbleManager.ContinueButton)
        {
            ReportUIAction(Reason.ContinueButton);
            ShowWaitForActionPrompts();
        }
        return base.DoProcessButtonClick(button);
    }

    protected ZoYieldInstruction UseTrick(ZoState next, object target)
    {
        PutAway();
        return ZoStateYield.StartState(next, target);
    }

    protected override void TakeBackAim()
    {
        PutAway();
        base.TakeBackAim();
    }

    private void PutAway()
    {
        Effects?.StartTransitionOut().Forget();
        Toggle.SetIsOn(false);
    }
}
