using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>The dialog over a paused level.</summary>
public sealed class LuPauseDialogView : LuTwoButtonDialogView
{
    [FromTemplate] public ZoButton QuitButton { get; private set; } = null!;
    [FromTemplate] public ZoButton TutorialButton { get; private set; } = null!;
    [FromTemplate] public ZoButton LevelRulesButton { get; private set; } = null!;
    [FromTemplate] public ZoButton OptionsButton { get; private set; } = null!;
    [FromTemplate] public RichLabel NumPausesText { get; private set; } = null!;

    [FromTemplate] private ZoTransitionAnimator? _shade;

    /// <summary>Folds the dialog while another one is open. The screen stays dark.</summary>
    public ZoYieldInstruction GiveWay()
    {
        _shade?.enabled = false;
        return StartOutTransition();
    }

    public ZoYieldInstruction Return()
    {
        var coming = StartInTransition();
        _shade?.enabled = true;
        return coming;
    }

    protected override void DoAwake()
    {
        AssertAreSet(QuitButton, TutorialButton, LevelRulesButton, OptionsButton, NumPausesText);
        RegisterButtons(QuitButton, LevelRulesButton, OptionsButton, TutorialButton);
        base.DoAwake();
    }
}
