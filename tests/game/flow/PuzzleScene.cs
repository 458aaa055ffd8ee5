using System.Linq;
using Lumbrel.Tests.Presentation;

namespace Lumbrel.Tests.Flow;

/// <summary>The screen of a puzzle with nothing but what the states need: the plain board and reels, and a button for each thing to press.</summary>
internal static class PuzzleScene
{
    public const string Path = "Assets/Test/Puzzle.host";

    private static readonly string[] _buttons = ["goalListButton", "scoreViewButton", "pauseButton", "spinButton", "payForSpinsButton", "endButton", "resumeButton"];

    /// <summary>Puts the scene into the package.</summary>
    public static void Write() => File.WriteAllText(System.IO.Path.Combine(TestPackage.Folder, Path), $$"""
        [
          { "name": "Camera", "Camera": { "IsMain": true } },
          { "name": "Pools", "ZoPrefabPoolManager": {} },
          { "name": "Background", "Director": {}, "LuPuzzleCameraAnimator": {}, "LuBackgroundView": { "SkyScrollPlayableDirector": ".", "CameraAnimator": "." } },
          {
            "name": "Bubbles", "Rectangle": {}, "Canvas": {}, "LuTutorialBubbleManager": { "_firstBubble": "./First", "_secondBubble": "./Second" },
            "children": [ {{WriteBubble("First")}}, {{WriteBubble("Second")}} ]
          },
          { "name": "Transition", "LuScreenTransitionView": {} },
          {{BoardScreen.WriteBoard()}},
          {{BoardScreen.WriteReels()}},
          {
            "name": "Hud", "Rectangle": {}, "Canvas": {},
            "LuPuzzleHudView": {
              "_goalList": "./Goals", "_scoreView": "./Score", "_levelNumberLabel": "./Level", "_spinButtonLabel": "./SpinLabel",
              "_bottomHudAnimator": "./Bars", "_topHudAnimator": "./Bars", "_payForSpinsAnimator": "./Bars", "SpinButtonHintAnimator": "./Hint",
              "_spinCountIndicator": "./Count", "_spinCountAnimator": "./Count", "_pauseResumePanel": "./Panel", "PuzzleTimer": "./Timer",
              "_shifterButton": "./Shifter", "_hammerButton": "./Hammer", "BoostAnimator": "./Boosts",
              {{string.Join(", ", _buttons.Select(static button => $"\"_{button}\": \"./{button}\""))}}
            },
            "children": [
              { "name": "Goals", "LuGoalList": { "Animator": "." }, "LuGoalListAnimator": {} }, { "name": "Score", "LuScoreView": {} },
              { "name": "Level", "RichLabel": {} }, { "name": "SpinLabel", "RichLabel": {} }, { "name": "Bars", "LuInOutAnimator": {} },
              { "name": "Hint", "LuInOutAnimator": { "InAnimation": "Test/Fade.clip" }, "Picture": {} },
              { "name": "Count", "LuSpinCountAnimator": {} }, { "name": "Panel", "active": false }, { "name": "Timer", "LuPuzzleTimerView": {} },
              { "name": "Boosts", "LuBoostAnimator": {} },
              {{string.Join(", ", _buttons.Select(static (button, i) => WriteWidget(button, "ZoButton", i)))}},
              {{WriteWidget("Shifter", "ZoToggle", 7)}}, {{WriteWidget("Hammer", "ZoToggle", 8)}}
            ]
          }
        ]
        """);

    private static string WriteBubble(string name) => $$"""
        {
          "name": "{{name}}", "Rectangle": {},
          "LuTutorialBubble": { "MainText": "./Text", "ContinueButton": "./Continue", "BubbleRect": ".", "ScreenRect": "." },
          "children": [ { "name": "Text", "Rectangle": {}, "RichLabel": {} }, { "name": "Continue", "Rectangle": { "Size": [1, 1] }, "ZoInvisibleButton": {} } ]
        }
        """;

    /// <summary>They stand side by side below the reels.</summary>
    private static string WriteWidget(string name, string widget, int place) =>
        FormattableString.Invariant($$"""{ "name": "{{name}}", "Rectangle": { "Offset": [{{0.8 * place - 3.2}}, -6], "Size": [0.7, 0.7] }, "Picture": {}, "{{widget}}": {} }""");
}
