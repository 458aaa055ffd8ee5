using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>The main menu.</summary>
public sealed class LuStartDialogView : ZoSceneView
{
    [FromTemplate] public ZoButton PlayButton { get; private set; } = null!;
    [FromTemplate] public ZoButton TutorialButton { get; private set; } = null!;
    [FromTemplate] public ZoButton OptionsButton { get; private set; } = null!;
    [FromTemplate] public ZoButton ShareButton { get; private set; } = null!;
    [FromTemplate] public LuInOutAnimator TransitionAnimator { get; private set; } = null!;
    [FromTemplate] public ZoAudioClip? MenuStartAudioClip { get; private set; }

    /// <summary>The music of the levels. Unit 1 is for the end of a level, and the units from 2 on accompany it.</summary>
    [FromTemplate] public ZoMusicGroup MusicGroup { get; private set; } = null!;

    protected override void DoAwake()
    {
        AssertAreSet(PlayButton, OptionsButton, TutorialButton, ShareButton, MusicGroup, TransitionAnimator);
        RegisterButtons(PlayButton, OptionsButton, TutorialButton, ShareButton);
    }
}
