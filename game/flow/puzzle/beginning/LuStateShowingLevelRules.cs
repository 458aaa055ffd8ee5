using Lumbrel.Presentation;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;

namespace Lumbrel.Flow;

/// <summary>Explains the level, before it begins or at the player's request during it.</summary>
public sealed partial class LuStateShowingLevelRules : LuStatePuzzleBase
{
    public const string Name = "ShowingLevelRules";

    private LuPuzzleRulesDialog _rulesDialog = null!;

    /// <summary>Whether the dialog was opened from the pause dialog, so that the level continues afterwards.</summary>
    private bool _fromPauseDialog;

    protected override bool LeadsToTurn => false;

    public override string GetName() => Name;

    public override ZoYieldInstruction? DoStart(string prevStateName, object? dataFromPrevState)
    {
        base.DoStart(prevStateName, dataFromPrevState)?.Forget();
        _fromPauseDialog = dataFromPrevState is true;
        _rulesDialog = ZoSceneManager.FindSceneView<LuPuzzleRulesDialog>();
        _rulesDialog.SetController(this);
        return Play(RunMainAnimation, "Run main animation");
    }

    public override ZoYieldInstruction? DoProcessButtonClick(IZoButton button)
    {
        if (button == _rulesDialog.PlayButton)
        {
            // A second press would start the next state twice.
            _rulesDialog.DisableButtons();
            StartLoop(TransitionOutAndDisable, "Transition out and disable, true", immediateFirstStep: false, ZoLoopPhase.Update);
        }
        return base.DoProcessButtonClick(button);
    }

    private IEnumerator<ZoYieldInstruction> RunMainAnimation()
    {
        _rulesDialog.Activate();
        _rulesDialog.EnableButtons();
        _rulesDialog.OkayText.Active = _fromPauseDialog;
        _rulesDialog.PlayText.Active = !_fromPauseDialog;
        ShowRules(FindRules());
        yield return _rulesDialog.StartInTransition();
    }

    private IEnumerator<ZoYieldInstruction> TransitionOutAndDisable()
    {
        if (!_fromPauseDialog)
            SetSpinButton(ruled: false);
        yield return _rulesDialog.StartOutTransition();
        _rulesDialog.SetVisible(false);
        yield return _fromPauseDialog ? ZoStateYield.PopState(null) : LuStateShowingGoalStart.StartPlaying(Logic);
    }
}
