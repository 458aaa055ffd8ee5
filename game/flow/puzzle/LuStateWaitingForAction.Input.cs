using System.Linq;
using Lumbrel.Data;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Reason = Lumbrel.Rules.LuMoveResultsUIAction.Reason;
using UIElementState = Lumbrel.Rules.LuGameLogic.UIElementState;

namespace Lumbrel.Flow;

/// <summary>Handles the player's input.</summary>
public sealed partial class LuStateWaitingForAction
{
    public override ZoYieldInstruction? DoProcessButtonPointerDown(IZoButton button)
    {
        var answer = IsReel(button, out var reel) ? PressReel(reel.X) : IsSquare(button, out var square) ? PressSquare(square) : null;
        if (answer is not null)
            return answer;
        Dehighlight();
        return button == _puzzleHudView.SpinButton && CanSpin ? StartSpinning() : ZoYield.ContinueImmediately;
    }

    public override ZoYieldInstruction? DoProcessButtonClick(IZoButton button)
    {
        if (button == _puzzleHudView.PauseButton)
            return Logic.LimitNumPauses && Logic.PausesRemaining <= 0 ? ZoYield.ContinueImmediately : TriggerPauseDialog();

        if (button == _puzzleHudView.ScoreViewButton || button == _puzzleHudView.GoalListButton)
            return ZoStateYield.PushState(new LuStateShowingLevelRules(), dataForNextState: true);

        if (button == _puzzleHudView.PayForSpinsButton)
            return PayForSpin();

        if (button == _puzzleHudView.EndButton)
            return EndLevel();

        if (button == _tutorialBubbleManager.ContinueButton)
        {
            ReportUIAction(Reason.ContinueButton);
            _controller.CancelHintTimer();
            ClearHint();
            return ZoStateYield.StartState(new LuStateWaitingForAction(), dataForNextState: null);
        }
        return base.DoProcessButtonClick(button);
    }

    public ZoYieldInstruction TriggerPauseDialog()
    {
        if (Logic.LimitNumPauses && Logic.HasPerformedOneSpin)
            Logic.PausesRemaining--;
        return ZoStateYield.PushState(new LuStatePauseDialog(), dataForNextState: null);
    }

    public ZoYieldInstruction StartSpinning() => Leave(new LuStateSpinning(), Reason.SpinButton);

    public ZoYieldInstruction TriggerWaitingForHammer() => Leave(new LuStateWaitingForHammer(), Reason.HammerTrick);

    public ZoYieldInstruction TriggerWaitingForShifter() => Leave(new LuStateWaitingForShifter(), Reason.ShifterTrick);

    private ZoYieldInstruction Leave(ZoState next, Reason action)
    {
        ReportUIAction(action);
        ClearHint();
        return ZoStateYield.StartState(next, dataForNextState: null);
    }

    /// <summary>Returns null if the press has no effect.</summary>
    private ZoYieldInstruction? PressReel(int column)
    {
        _tutorialBubbleManager.HideExplanation(atOnce: false);
        if (!LuGameConfig.Instance.GetAlternateInputModes())
            return null;
        if (IsClosed(column) || Logic.Reels.GetGemAt(column, 0, 0) is not { } gem || !gem.OnCanShoot())
            return null;
        ClearHint();
        if (column != _puzzleReelView.HighlightedColumn)
            Dehighlight();
        return ZoStateYield.StartState(new LuStateShowingPotentialMoveFromReel(), column);
    }

    /// <summary>Whether a lesson wants a shot elsewhere, so that no square of this column can be pressed.</summary>
    private bool IsClosed(int column) =>
        Enumerable.Range(0, Logic.Board.Dimensions.Y).All(row => Logic.BoardButtonStates[column, row] == UIElementState.Disabled);

    /// <inheritdoc cref="PressReel"/>
    private ZoYieldInstruction? PressSquare(ZoPointInt2d square)
    {
        _tutorialBubbleManager.HideExplanation(atOnce: false);
        Dehighlight();
        var gem = Logic.Board.GetGemAt(square.X, square.Y, 0);
        if (gem?.IsTopmost(LuGemPiece.Tag.Superwild) == true && LuGameConfig.Instance.GetChooseSuperwildColor())
        {
            ClearHint();
            ReportUIAction(Reason.BoardCell, square);
            return ZoStateYield.StartState(new LuStateChoosingSuperwildColor(), square);
        }
        if (LuBoard.MissingSquareFilter.Matches(gem))
            return null;
        ClearHint();
        return ZoStateYield.StartState(new LuStateShowingPotentialMove(), square);
    }

    private ZoYieldInstruction PayForSpin()
    {
        // The points would be lost if the time ran out before the player could use the new gems.
        bool hasTime = _puzzleHudView.PuzzleTimer.GetRemainingTime() > LuStateSpinning.Duration;
        if (!_puzzleHudView.ShowingPayForSpins || !Logic.CanAffordToPayForSpin() || !hasTime)
            return ZoYield.ContinueImmediately;
        Logic.DeductScoreForPaySpin();
        _puzzleHudView.ScoreView.SetScore(Logic.Board.Score, instantly: false);
        _puzzleHudView.EnablePayForSpinsUI(doShow: false, 0, canAffordSpin: true).Forget();
        return StartSpinning();
    }
}
