using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>A panel for testers over the puzzle.</summary>
public sealed class LuPuzzleCheatView : ZoSceneView
{
    public const string FinishModePrefsKey = "PuzzleFinishMode";

    [FromTemplate] private RichLabel? _debugLevelName;

    /// <summary>The action after a finished puzzle.</summary>
    public enum FinishMode { Default, Repeat, Next }

    /// <summary>Opens and closes the panel.</summary>
    [FromTemplate] public ZoToggle? DebugToggleButton { get; private set; }

    [FromTemplate] public LuInOutAnimator? DebugSliderAnimator { get; private set; }
    [FromTemplate] public ZoButton? DebugLoseButton { get; private set; }
    [FromTemplate] public ZoButton? DebugWinButton { get; private set; }
    [FromTemplate] public ZoButton? DebugLevelSelectButton { get; private set; }
    [FromTemplate] public ZoButton? DebugRestartButton { get; private set; }
    [FromTemplate] public ZoButton? DebugPrevButton { get; private set; }
    [FromTemplate] public ZoButton? DebugNextButton { get; private set; }
    [FromTemplate] public ZoButton? DebugToggleFinishModeButton { get; private set; }
    [FromTemplate] public SceneObject? DebugFPSCounter { get; private set; }
    [FromTemplate] public RichLabel? DebugStateLabel { get; private set; }
    [FromTemplate] public Label? DebugFinishModeLabel { get; private set; }
    [FromTemplate] public Label? SpinsLabel { get; private set; }

    public RichLabel? DebugLevelNameLabel => _debugLevelName;

    public FinishMode GetPuzzleFinishMode()
    {
        var mode = (FinishMode)Host.Preferences.Get(FinishModePrefsKey, 0);
        return Enum.IsDefined(mode) ? mode : FinishMode.Default;
    }

    public void TogglePuzzleFinishMode()
    {
        if (DebugFinishModeLabel is null)
            return;
        var next = GetPuzzleFinishMode() switch
        {
            FinishMode.Default => FinishMode.Repeat,
            FinishMode.Repeat => FinishMode.Next,
            _ => FinishMode.Default,
        };
        Host.Preferences.Set(FinishModePrefsKey, (int)next);
        UpdateFinishModeLabel(next);
    }

    public void UpdateFinishModeLabel() => UpdateFinishModeLabel(GetPuzzleFinishMode());

    public void UpdateFinishModeLabel(FinishMode currentMode) =>
        DebugFinishModeLabel?.Text = "Finish: " + (currentMode is FinishMode.Next or FinishMode.Repeat ? currentMode : FinishMode.Default);

    public void UpdateShowingPuzzleCheats() { }

    protected override void DoAwake() { }
}
