/*
 * Fills a fixed set of buttons with a run of neighbouring levels and scrolls among them.
 * PopulateLevelNames picks the sequence, which sets currentMode and numLevels, then labels the
 * buttons and stores the first and last number shown. SnapToLevel turns those two numbers into a
 * scroll position, so the list must be filled first. Label also writes the level number into the
 * object's name, from which the search reads it back.
 */
using Lumbrel.Backend;
using Lumbrel.Data;
using Zorlane.Engine.Media;
using LevelSet = Lumbrel.Backend.LuProgressSpot.LevelSet;

namespace Lumbrel.Presentation;

/// <summary>Lists the levels and creates the buttons around the player's level.</summary>
public sealed partial class LuLevelSelectDialogView
{
    public void ReferenceStartingButtons()
    {
        // Each child must carry a ZoButton. The buttons are only collected here; Label registers
        // them later. A second call would list them twice.
        foreach (var child in LevelButtonPanel.Transform.Children)
            LevelButtons.Add(child.Object.Get<ZoButton>()!);
    }

    /// <summary>Shows the levels of a sequence around the player's current one.</summary>
    /// <param name="levelFilter">"Simple", "Moderate", "Complex", "Test"; anything else means the shelf.</param>
    public void PopulateLevelNames(string levelFilter)
    {
        // Label adds an entry for each button, so the old entries must go first.
        LevelButtonsDict.Clear();
        int level = levelFilter switch
        {
            "Simple" => ChooseMainPath(LevelModes.Simple, LevelSet.Simple),
            "Moderate" => ChooseMainPath(LevelModes.Moderate, LevelSet.Moderate),
            "Complex" => ChooseMainPath(LevelModes.Complex, LevelSet.Complex),
            "Test" => ChooseSequence(LevelModes.Test, LuProgressSpot.CurrentTestSequenceSpot(), LuGameConfig.Instance.TestLevelKeys.Count),
            _ => ChooseSequence(LevelModes.Shelf, LuProgressSpot.CurrentShelfSequenceSpot(), LuGameConfig.Instance.ShelfLevelKeys.Count),
        };

        // The player's level lands in the middle: level 50 with 21 buttons gives 40 to 60. Near
        // the start the run is moved up, so level 3 gives 1 to 21 instead of starting at −7.
        int first = Math.Max(1, level - LevelButtons.Count / 2);
        for (int i = 0; i < LevelButtons.Count; i++)
        {
            Label(LevelButtons[i], first + i, currentMode);
            // Sends each button to the end in turn, so that the panel's children finish in the
            // order of their levels.
            LevelButtons[i].Transform.Place = LevelButtonPanel.Transform.Children.Count - 1;
        }
        if (LevelButtons.Count > 0)
            currentMaximumLevelButtonIndex = first + LevelButtons.Count - 1;
        currentMinimumLevelButtonIndex = first;
    }

    /// <summary>
    /// Level 12 reads "12: " and the file's name on a main path, but "Test 12: " and the name in
    /// the test sequence. The range pattern relies on Simple, Moderate and Complex being neighbours
    /// in the enum.
    /// </summary>
    public string CreateLevelButtonString(int levelNum, LevelModes levelMode) => levelMode switch
    {
        >= LevelModes.Simple and <= LevelModes.Complex => ToText(levelNum) + ": " + GetLevelButtonSpot(levelNum, levelMode).GetConfigFileName(),
        LevelModes.Test or LevelModes.Shelf => levelMode + " " + ToText(levelNum) + ": " + GetLevelButtonSpot(levelNum, levelMode).GetConfigFileName(),
        _ => "",
    };

    public LuProgressSpot GetLevelButtonSpot(int levelNum, LevelModes levelMode) => levelMode switch
    {
        LevelModes.Simple => LuProgressSpot.SpotFromLevelNumber(levelNum, LevelSet.Simple),
        LevelModes.Moderate => LuProgressSpot.SpotFromLevelNumber(levelNum, LevelSet.Moderate),
        LevelModes.Complex => LuProgressSpot.SpotFromLevelNumber(levelNum, LevelSet.Complex),
        LevelModes.Test => LuProgressSpot.SpotFromTestLevelNumber(levelNum),
        LevelModes.Shelf => LuProgressSpot.SpotFromShelfLevelNumber(levelNum),
        _ => LuProgressSpot.NoSpot(),
    };

    public LuProgressSpot SpotFromLevelNumber(int number) => GetLevelButtonSpot(number, currentMode);

    /// <summary>Scrolls to a level, so that the first one shown is at the top and the last one at the bottom.</summary>
    public void SnapToLevel(int level)
    {
        // With levels 40 to 60 shown, level 40 gives 1, level 50 gives 0.5 and level 60 gives 0.
        // If no more than one level is shown, the result is 1, which avoids a division by zero.
        int shown = currentMaximumLevelButtonIndex - currentMinimumLevelButtonIndex;
        LevelButtonsScrollRect?.Scrolled = shown > 0 ? (currentMaximumLevelButtonIndex - level) / (float)shown : 1f;
    }

    /// <summary>Scrolls to the player's level and marks the current sequence.</summary>
    public void SnapToCurrentLevel()
    {
        var spot = currentMode switch
        {
            LevelModes.Simple or LevelModes.Moderate or LevelModes.Complex => LuProgressSpot.CurrentMainSequenceSpot(),
            LevelModes.Test => LuProgressSpot.CurrentTestSequenceSpot(),
            LevelModes.Shelf => LuProgressSpot.CurrentShelfSequenceSpot(),
            _ => LuProgressSpot.NoSpot(),
        };
        SnapToLevel(spot.LevelNumber);

        // The order must be that of LevelModes, because the index is compared with the mode's
        // number. Test is 3, so the fourth button is disabled.
        ReadOnlySpan<ZoButton> filters = [SimplePathFilterButton, ModeratePathFilterButton, ComplexPathFilterButton, TestFilterButton, ShelfFilterButton];
        for (int i = 0; i < filters.Length; i++)
            filters[i].interactable = i != (int)currentMode;
    }

    /// <summary>Selects the player's main path. Returns the player's last level on the previous one.</summary>
    private int ChooseMainPath(LevelModes mode, LevelSet levelSet)
    {
        var current = LuProgressSpot.CurrentMainSequenceSpot();
        // Changes the player's data, not just this list. The spot above is read before the change
        // and the number of levels after it.
        LuPlayerManager.Data.SelectedLevelSet.Value = levelSet;
        return ChooseSequence(mode, current, LuProgressSpot.GetNumberOfMainPathLevels());
    }

    private int ChooseSequence(LevelModes mode, LuProgressSpot current, int levels)
    {
        (currentMode, numLevels) = (mode, levels);
        return current.LevelNumber;
    }

    private void Label(ZoButton button, int level, LevelModes mode)
    {
        string label = CreateLevelButtonString(level, mode);
        GetTextComponent(button)?.Text = label;
        if (mode is >= LevelModes.Simple and <= LevelModes.Shelf)
            button.Object.Name = mode + "LevelButton" + ToText(level);
        // The same buttons are labelled again whenever the list is filled, but must be registered
        // only once.
        if (!Buttons.Contains(button))
            RegisterButton(button);
        LevelButtonsDict.Add((label.ToLowerInvariant(), button));
    }
}
