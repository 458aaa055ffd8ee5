/*
 * Builds the scene as JSON text and writes it into the test package, from where the loading state
 * of HeadlessGame opens it by Path. Write joins the constant pieces, the board and reels from
 * BoardScreen and the display from WriteHud, and small helpers produce the parts that repeat.
 * Components refer to objects by relative path: a dot is the object itself, "./Name" a child and
 * "../Name" a sibling. A renamed object therefore needs the same change in the references to it,
 * and in the tests that expect its name or text.
 */
using System.Linq;
using Lumbrel.Tests.Presentation;

namespace Lumbrel.Tests.Flow;

/// <summary>
/// The screen of a puzzle with only the parts that the states need: the plain board and reels, and a button for each possible
/// press.
/// </summary>
internal static class PuzzleScene
{
    /// <summary>
    /// Used both for writing the file and for loading the scene, so the two can't drift apart.
    /// Inside this class the name hides System.IO.Path, which is why Write spells that one out in
    /// full.
    /// </summary>
    public const string Path = "Assets/Test/Puzzle.host";

    /// <summary>
    /// Each name serves twice in WriteHud: with an underscore in front it is a field of
    /// LuPuzzleHudView, without it the child that the field points to. The index is the place in
    /// the row, with x = 0.8 * place - 3.2, so the first button is at -3.2 and the seventh at 1.6.
    /// Widgets are 0.7 wide, which leaves gaps of 0.1 and keeps a tap on one button. The toggles
    /// have the fixed places 7 and 8, so an eighth button here would lie on top of the first
    /// toggle.
    /// </summary>
    private static readonly string[] _buttons = ["goalListButton", "scoreViewButton", "pauseButton", "spinButton", "payForSpinsButton", "endButton", "resumeButton"];

    /// <summary>
    /// The view, its director and its camera animator sit on one object, so both references are
    /// just a dot.
    /// </summary>
    public const string Background = """
        { "name": "Background", "Director": {}, "LuPuzzleCameraAnimator": {}, "LuBackgroundView": { "SkyScrollPlayableDirector": ".", "CameraAnimator": "." } }
        """;

    /// <summary>
    /// Inserted into the flash dialog and into the heads-up display, which both refer to it as
    /// "./Goals", so its name has to stay the same as in those references. Items has no children of
    /// its own here and is only the root that the list is given.
    /// </summary>
    public const string GoalList = """
        {
          "name": "Goals", "LuGoalList": { "_goalItemPrefab": "Test/GoalItem.prefab", "_goalListRoot": "./Items", "Animator": "." }, "LuGoalListAnimator": { "_goalList": "." },
          "children": [ { "name": "Items" } ]
        }
        """;

    /// <summary>Adds the scene to the package.</summary>
    public static void Write() => File.WriteAllText(System.IO.Path.Combine(TestPackage.Folder, Path), $$"""
        [
          { "name": "Camera", "Camera": { "IsMain": true } },
          { "name": "Pools", "ZoPrefabPoolManager": {} },
          {{Background}},
          {
            "name": "Bubbles", "Rectangle": {}, "Canvas": {}, "LuTutorialBubbleManager": { "_firstBubble": "./First", "_secondBubble": "./Second" },
            "children": [ {{WriteBubble("First")}}, {{WriteBubble("Second")}} ]
          },
          { "name": "Transition", "LuInOutAnimator": { "Mode": "InReversedForOut" }, "LuScreenTransitionView": { "CurtainAnimator": ".", "SplashAnimator": "." } },
          {
            "name": "Flash", "Rectangle": {}, "Canvas": {}, "LuGoalFlashDialog": { "GoalList": "./Goals", "MainAnimation": "Test/Hop.clip", "_dialogShownAudio": "Test/Click.settings", "_dismissEarlyButton": "./Touch" },
            "children": [ {{GoalList}}, { "name": "Touch", "Rectangle": { "Size": [8, 8] }, "ZoInvisibleButton": {} } ]
          },
          {
            "name": "Rules", "Rectangle": {}, "Canvas": {},
            "LuPuzzleRulesDialog": {
              "RuleFilters": ["Tutorial", "Stone", "Chest", "Ice"], "ScorePrototypes": ["RedNormal", "Stone", "Chest", "Ice"],
              "GemPrefabs": ["Test/Mark.prefab", "Test/Mark.prefab", "Test/Square.prefab", "Test/Mark.prefab"], "TextChoices": ".",
              "RuleLayouts": ["./One", "./Two"], "LevelNameLabels": ["./One/Name", "./Two/Name"], "OneObstacleRules": ["./One/0", "./One/Goal"], "TwoObstacleRules": ["./Two/0", "./Two/1", "./Two/Goal"],
              "_playButton": "./Play", "_moreInfoButton": "./More", "PlayText": "./Play/Start", "OkayText": "./Play/Okay"
            },
            "LuRulesDialogTextChoices": { "_matchRuleTexts": ["Match gems", "Break stones", "Open chests"], "_bonusRuleTexts": ["Red gems count", "Stones count"] },
            "children": [
              { "name": "One", "children": [ { "name": "Name", "RichLabel": {} }, {{string.Join(", ", "0 Goal".Split(' ').Select(WriteRule))}} ] },
              { "name": "Two", "children": [ { "name": "Name", "RichLabel": {} }, {{string.Join(", ", "0 1 Goal".Split(' ').Select(WriteRule))}} ] },
              { "name": "Play", "Rectangle": { "Size": [1, 1] }, "Picture": {}, "ZoButton": {}, "children": [ { "name": "Start" }, { "name": "Okay" } ] }, { "name": "More", "Rectangle": {}, "ZoButton": {} }
            ]
          },
          {{BoardScreen.WriteBoard()}},
          {{BoardScreen.WriteReels()}},
          {{WriteHud()}}
        ]
        """);

    /// <summary>A heads-up display with minimal parts.</summary>
    public static string WriteHud() => $$"""
        {
          "name": "Hud", "Rectangle": {}, "Canvas": {},
          "LuPuzzleHudView": {
            {{AllAt("Text", "_levelNumberLabel", "_spinButtonLabel", "_spinCountLabel", "_paySpinLabel")}}, {{AllAt("Label", "_shifterCountLabel", "_hammerCountLabel")}},
            {{AllAt("Thing", "_shifterCountBacking", "_shifterPlusIcon", "_hammerCountBacking", "_hammerPlusIcon", "_paySpinButtonObj", "_pauseResumePanel", "SpinButtonCutout", "GoalPanelCutout", "HammerTrickCutout", "ShifterTrickCutout", "_eventBoostPresentContainer", "_eventBoostStartLocation", "_eventBoostUnlockContainer")}},
            {{AllAt("Bars", "_bottomHudAnimator", "_topHudAnimator", "_payForSpinsAnimator", "_shifterPopAnimator", "_hammerPopAnimator", "_shifterEffectsAnimator", "_hammerEffectsAnimator", "_eventBoostPresentAnimator", "_eventBoostUnlockAnimator")}},
            {{AllAt("Count", "_spinCountIndicator", "_spinCountAnimator")}}, "SpinButtonHintAnimator": "./Hint", "PuzzleTimer": "./Timer", "_goalList": "./Goals", "_scoreView": "./Text",
            "_shifterButton": "./Shifter", "_hammerButton": "./Hammer", "_spinButtonAnimator": "./Look", "_spinBody": "./Look", "_spinButtonActivateAudio": "Test/Click.settings", "BoostAnimator": "./Boosts", "ListAnimator": "./Boosts", "LevelNumberTextChoices": "./Text",
            {{string.Join(", ", _buttons.Select(static button => $"\"_{button}\": \"./{button}\""))}}
          },
          "children": [
            { "name": "Text", "RichLabel": {}, "LuScoreView": { "_text": "." }, "LuLevelNumberTextChoices": {} }, { "name": "Label", "Label": {} }, { "name": "Thing" }, { "name": "Bars", "LuInOutAnimator": { "Mode": "InReversedForOut", "InAnimation": "Test/Fade.clip" }, "Picture": {} },
            { "name": "Count", "LuSpinCountAnimator": { "UsedMove": "Test/Hop.clip", "OneSpinLeftWarningIn": "Test/Hop.clip", "LastSpinWarningIn": "Test/Hop.clip" } }, { "name": "Hint", "LuInOutAnimator": { "InAnimation": "Test/Fade.clip" }, "Picture": {} }, { "name": "Boosts", "LuBoostAnimator": {}, "LuListBasedAnimator": {} },
            { "name": "Look", "Animator": { "States": { "Steps": [ { "Name": "Normal", "When": "Disabled", "Is": false }, { "Name": "Disabled", "When": "Disabled", "Is": true } ] } } },
            {
              "name": "Timer", "LuPuzzleTimerView": { "_text": "../Text", "_warningText": "./Warning", "_warningAnimator": "./Warning", "_textChoices": "." },
              "LuLevelTimerTextChoices": { "_minutesAndSeconds": "{0}:{1:00}", "_minutes": "{0} minutes", "_minutesSingular": "{0} minute" }, "children": [ { "name": "Warning", "RichLabel": {}, "LuInOutAnimator": {} } ]
            },
            {{GoalList}},
            {{string.Join(", ", _buttons.Select(static (button, i) => WriteWidget(button, "ZoButton", i)))}},
            {{WriteWidget("Shifter", "ZoToggle", 7)}}, {{WriteWidget("Hammer", "ZoToggle", 8)}}
          ]
        }
        """;

    /// <summary>
    /// Lets many fields share one child, which keeps the scene small: AllAt("Count",
    /// "_spinCountIndicator", "_spinCountAnimator") points both fields to "./Count". What the game
    /// changes through one of these fields therefore also shows through the others, so a test that
    /// has to tell two of them apart needs a separate child for each.
    /// </summary>
    private static string AllAt(string part, params string[] fields) => string.Join(", ", fields.Select(field => $"\"{field}\": \"./{part}\""));

    /// <summary>
    /// Writes one row of the rules dialog. The name has to match the dialog's lists of rows: the
    /// first layout has the rows 0 and Goal, the second 0, 1 and Goal, and a path such as "./Two/1"
    /// is found only if the row is called 1.
    /// </summary>
    private static string WriteRule(string name)
    {
        // Each label is both a field of the row and the child it points to. GoalTests reads the
        // children in this order and prints their names, so a change of order or name also changes
        // the texts expected there.
        string[] labels = ["MatchRules", "BonusRules", "QuantityNeeded", "ObstacleValue", "ContainerValue", "GoalBonusValue"];
        // With two dollar signs, single braces are plain JSON and only double braces hold C#
        // expressions.
        return $$"""
            {
              "name": "{{name}}", "LuLevelRulesItem": { "MechanicViewRoot": "./Picture", {{string.Join(", ", labels.Select(static label => $"\"{label}\": \"./{label}\""))}} },
              "children": [ { "name": "Picture" }, {{string.Join(", ", labels.Select(static label => $$"""{ "name": "{{label}}", "RichLabel": {} }"""))}} ]
            }
            """;
    }

    /// <summary>
    /// The name has to be First or Second, as the bubble manager refers to its children by these
    /// paths. The bubble's own rectangle serves as both BubbleRect and ScreenRect, and the continue
    /// button has a size so that there is an area to press.
    /// </summary>
    private static string WriteBubble(string name) => $$"""
        {
          "name": "{{name}}", "Rectangle": {},
          "LuTutorialBubble": { "MainText": "./Text", "ContinueButton": "./Continue", "BubbleRect": ".", "ScreenRect": "." },
          "children": [ { "name": "Text", "Rectangle": {}, "RichLabel": {} }, { "name": "Continue", "Rectangle": { "Size": [1, 1] }, "ZoInvisibleButton": {} } ]
        }
        """;

    /// <summary>Places the widgets side by side below the reels.</summary>
    private static string WriteWidget(string name, string widget, int place) =>
        FormattableString.Invariant($$"""{ "name": "{{name}}", "Rectangle": { "Offset": [{{0.8 * place - 3.2}}, -6], "Size": [0.7, 0.7] }, "Picture": {}, "{{widget}}": {} }""");
}
