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

    protected override void DoAwake()
    {
        AssertAreSet(QuitButton, TutorialButton, LevelRulesButton, OptionsButton, NumPausesText);
        RegisterButtons(QuitButton, LevelRulesButton, OptionsButton, TutorialButton);
        base.DoAwake();
    }
}
