using Lumbrel.Backend;
using Lumbrel.Presentation;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;

namespace Lumbrel.Flow;

/// <summary>
/// Explains the game in slides. New players see it before their first level. It counts as seen unless it is closed with Escape.
/// </summary>
/// <param name="match">The match in which it is opened, whose numbers it names.</param>
public sealed class LuStateTutorialDialog(ZoScene dialogScene, LuGameLogic? match) : LuTwoButtonDialogState<LuTutorialDialogView>(dialogScene)
{
    public const string Name = "Tutorial Dialog";

    private int _currentSlideIndex;
    private bool _fromPuzzle;

    public override string GetName() => Name;

    public override ZoYieldInstruction? DoStart(string prevStateName, object? dataFromPrevState)
    {
        _fromPuzzle = dataFromPrevState == LuStateIntroducingPuzzle.PuzzleStartObject;
        LuAnalytics.Instance.LogTutorialStart();
        return base.DoStart(prevStateName, dataFromPrevState);
    }

    public override ZoYieldInstruction? DoProcessButtonClick(IZoButton button)
    {
        if (button == DialogView.CancelButton)
        {
            if (!_fromPuzzle)
                return CloseDialog(CancelButtonPressed);
            LuAnalytics.Instance.LogTutorialSkip();
            return CompleteTutorial();
        }
        if (button == DialogView.NextButton)
        {
            if (_currentSlideIndex + 1 < DialogView.SlideAnimators.Length)
                return ZoYield.WaitForLoop(GoToNextSlide, "Play Slide Animation");
            LuAnalytics.Instance.LogTutorialComplete();
            return CompleteTutorial();
        }
        if (button == DialogView.PrevButton && _currentSlideIndex > 0)
            return ZoYield.WaitForLoop(GoBackToPrevSlide, "Go Back To Previous Slide");
        return base.DoProcessButtonClick(button);
    }

    protected override void ActivateDialogView(LuTutorialDialogView dialogView)
    {
        dialogView.Activate(null);
        dialogView.SetSlideButtonState(_currentSlideIndex);
        dialogView.SetDynamicText(match);
    }

    private ZoYieldInstruction CompleteTutorial()
    {
        LuPlayerManager.Data.TutorialFlags.SetCompleted(LuStateIntroducingPuzzle.TutorialFlag);
        return CloseDialog(ActionButtonPressed);
    }

    private IEnumerator<ZoYieldInstruction> GoToNextSlide()
    {
        _currentSlideIndex++;
        LuAnalytics.Instance.LogTutorialStep(_currentSlideIndex);
        DialogView.EnableSlideButtons(false);
        yield return DialogView.SlideAnimators[_currentSlideIndex].StartTransitionIn();
        DialogView.SetSlideButtonState(_currentSlideIndex);
        DialogView.EnableSlideButtons(true);
    }

    private IEnumerator<ZoYieldInstruction> GoBackToPrevSlide()
    {
        DialogView.EnableSlideButtons(false);
        yield return DialogView.SlideAnimators[_currentSlideIndex].StartTransitionOut();
        _currentSlideIndex--;
        DialogView.SetSlideButtonState(_currentSlideIndex);
        DialogView.EnableSlideButtons(true);
    }
}
