using System.Globalization;
using Lumbrel.Backend;
using Lumbrel.Data;
using Lumbrel.Presentation;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;

namespace Lumbrel.Flow;

/// <summary>Shown over a paused level. Its result is whether the player continues or gives up.</summary>
public sealed class LuStatePauseDialog() : LuTwoButtonDialogState<LuPauseDialogView>(LuGameConfig.Dialogs.PauseDialog.ValueNotNull)
{
    /// <summary>The result if the player gives up.</summary>
    public static readonly object QuitButtonPressed = new();

    private static LuGameLogic Logic => ZoGlobals.Instance.Get<LuPuzzleController>().Logic;

    public override string GetName() => "Pause Dialog";

    public override ZoYieldInstruction? DoStart(string prevStateName, object? dataFromPrevState)
    {
        LuAnalytics.Instance.LogScreenVisited("Pause");
        return base.DoStart(prevStateName, dataFromPrevState);
    }

    public override ZoYieldInstruction? DoResume(string prevStateName, object? dataFromPrevState)
    {
        DialogView.Return().Forget();
        return base.DoResume(prevStateName, dataFromPrevState);
    }

    public override ZoYieldInstruction? DoProcessButtonClick(IZoButton button)
    {
        if (button == DialogView.QuitButton)
        {
            ZoSceneManager.FindSceneView<LuPuzzleHudView>().LowerVeil();
            Logic.HasCompletedLevel = true;
            return CloseDialog(QuitButtonPressed);
        }
        if (button == DialogView.OptionsButton)
            return GiveWayTo(new LuStateOptionsDialog(), data: null);
        if (button == DialogView.TutorialButton)
            return GiveWayTo(new LuStateTutorialDialog(LuGameConfig.Dialogs.TutorialReferenceDialog.ValueNotNull, Logic), data: null);
        if (button == DialogView.LevelRulesButton)
            return GiveWayTo(new LuStateShowingLevelRules(), data: true);
        return base.DoProcessButtonClick(button);
    }

    protected override void ActivateDialogView(LuPauseDialogView dialogView)
    {
        dialogView.Activate(null);
        dialogView.NumPausesText.Text = Logic is { LimitNumPauses: true, HasPerformedOneSpin: true }
            ? "(" + Logic.PausesRemaining.ToString(CultureInfo.InvariantCulture) + " pauses left)"
            : "";
    }

    private ZoYieldInstruction GiveWayTo(ZoState dialog, object? data)
    {
        DialogView.GiveWay().Forget();
        return ZoStateYield.PushState(dialog, data);
    }
}
