using System.Globalization;
using System.Text.RegularExpressions;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>
/// A developer's list of the levels of one sequence. It shows a fixed number of buttons around the player's level, and a search
/// adds buttons for other levels.
/// </summary>
public sealed partial class LuLevelSelectDialogView : LuTwoButtonDialogView
{
    /// <summary>The buttons, with their labels in lower case.</summary>
    public readonly List<(string Label, ZoButton Button)> LevelButtonsDict = [];

    public readonly List<ZoButton> LevelButtons = [];
    public readonly List<ZoButton> SearchCreatedButtons = [];
    private int currentMinimumLevelButtonIndex, currentMaximumLevelButtonIndex;
    private int numLevels;
    private bool isScrolling;
    private bool searching;
    private LevelModes currentMode;

    public enum LevelModes { Simple, Moderate, Complex, Test, Shelf }

    /// <summary>The parent of the level buttons.</summary>
    [FromTemplate] public SceneObject LevelButtonPanel { get; private set; } = null!;

    /// <summary>A button with a plain label.</summary>
    [FromTemplate] public SceneObject LevelButtonPrefab { get; private set; } = null!;

    [FromTemplate] public ScrollView? LevelButtonsScrollRect { get; private set; }
    [FromTemplate] public TextInput? LevelSearchInputField { get; private set; }
    [FromTemplate] public ZoButton SimplePathFilterButton { get; private set; } = null!;
    [FromTemplate] public ZoButton ModeratePathFilterButton { get; private set; } = null!;
    [FromTemplate] public ZoButton ComplexPathFilterButton { get; private set; } = null!;
    [FromTemplate] public ZoButton TestFilterButton { get; private set; } = null!;
    [FromTemplate] public ZoButton ShelfFilterButton { get; private set; } = null!;
    [FromTemplate] public ZoButton LoadLevelToggle { get; private set; } = null!;
    [FromTemplate] public ZoButton LevelSearchButton { get; private set; } = null!;
    [FromTemplate] public ZoButton ClearSearchButton { get; private set; } = null!;
    [FromTemplate] public Label LoadLevelToggleText { get; private set; } = null!;

    public void NotifyStateThatScrolling() => isScrolling = true;

    protected override void DoAwake()
    {
        base.DoAwake();
        AssertAreSet(
            LevelButtonPanel, LevelButtonPrefab, SimplePathFilterButton, ModeratePathFilterButton, ComplexPathFilterButton, TestFilterButton, ShelfFilterButton,
            LoadLevelToggle, LoadLevelToggleText, LevelSearchButton, ClearSearchButton);
        RegisterButtons(
            SimplePathFilterButton, ModeratePathFilterButton, ComplexPathFilterButton, TestFilterButton, ShelfFilterButton, LoadLevelToggle, LevelSearchButton,
            ClearSearchButton);
        ReferenceStartingButtons();
    }

    private static string ToText(int number) => number.ToString(CultureInfo.InvariantCulture);

    /// <summary>The level number at the end of a button's name.</summary>
    private static int GetNumber(SceneObject button) => int.Parse(NoNumber().Replace(button.Name, ""), CultureInfo.InvariantCulture);

    [GeneratedRegex("[^0-9 _]")]
    private static partial Regex NoNumber();
}
