/*
 * Narrows the list to the levels that match a text. OnLevelSearch undoes the last search, hides
 * all buttons, then goes through the whole current sequence: a match that already has a button is
 * shown again, and any other gets a temporary one from SearchCreateButton. ClearSearch removes the
 * temporary buttons and shows the rest.
 */
using System.Globalization;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Finds levels by a part of their number or of their file's name.</summary>
public sealed partial class LuLevelSelectDialogView
{
    public void OnLevelSearch(string searchStr)
    {
        ClearSearch();
        string wanted = searchStr.ToLowerInvariant();
        if (wanted == "")
            return;

        searching = true;
        var shown = new Dictionary<int, SceneObject>();
        foreach (var child in LevelButtonPanel.Transform.Children)
        {
            child.Object.Active = false;
            // The number comes from the name that Label gave the object. A name without digits
            // would make the parsing throw.
            shown.TryAdd(GetNumber(child.Object), child.Object);
        }
        // A number is compared with level numbers only: "12" finds 12, 112 and 120, but no file
        // name that contains 12.
        bool isNumber = int.TryParse(wanted, NumberStyles.Integer, CultureInfo.InvariantCulture, out _);
        for (int level = 1; level <= numLevels; level++)
        {
            if (!ToText(level).Contains(wanted, StringComparison.Ordinal)
                && (isNumber || !SpotFromLevelNumber(level).GetConfigFileName().ToLowerInvariant().Contains(wanted, StringComparison.Ordinal)))
            {
                continue;
            }
            if (shown.TryGetValue(level, out var button))
                button.Active = true;
            else
                SearchCreateButton(currentMode, level);
        }
        // Level 0 comes before any button, so the scroll value is at least 1, the top end.
        SnapToLevel(0);
    }

    /// <summary>Adds a button at its position among the others.</summary>
    public void SearchCreateButton(LevelModes levelMode, int levNum)
    {
        var button = Host.Scenes.Copy(LevelButtonPrefab, LevelButtonPanel.Transform).Get<ZoButton>()!;
        LevelButtons.Add(button);
        SearchCreatedButtons.Add(button);
        Label(button, levNum, levelMode);

        var siblings = LevelButtonPanel.Transform.Children;
        // The last child, the new button, is left out. Among 40, 41 and 60, level 55 takes index
        // 2, before 60. Without a higher number it stays last.
        for (int i = 0; i < siblings.Count - 1; i++)
        {
            if (GetNumber(siblings[i].Object) <= levNum)
                continue;
            button.Transform.Place = i;
            break;
        }
    }

    public void ClearSearch()
    {
        LevelSearchInputField?.Text = "";
        foreach (var button in SearchCreatedButtons)
        {
            // Otherwise PopulateLevelNames would later label a destroyed button.
            LevelButtons.Remove(button);
            DeregisterButton(button);
            button.Object.Destroy();
        }
        SearchCreatedButtons.Clear();
        foreach (var child in LevelButtonPanel.Transform.Children)
            child.Object.Active = true;
        searching = false;
    }
}
