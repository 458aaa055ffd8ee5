/*
 * Translates between level numbers, spots and level configurations. The sequences are lists of
 * keys in LuGameConfig, and FindLevel handles the range check and table lookup for all of them, so
 * that a number without a level ends as null or NoSpot and not as an exception. A spot holds no
 * progress itself: the methods for current and completed levels read the profile through
 * LuPlayerManager.Data, and SetCompleted writes to it. They therefore need a current player.
 */
using System.Globalization;
using Lumbrel.Data;
using Zorlane.Engine.Config;

namespace Lumbrel.Backend;

/// <summary>Finds levels by their place in a sequence and reads the player's progress from the profile.</summary>
public sealed partial class LuProgressSpot
{
    private const string PuzzleFolder = "Config/Puzzles/";
    private const string PuzzleExtension = ".zoconfig";

    public static LuProgressSpot Invalidspot() => NoSpot();

    /// <summary>
    /// The level is looked up when the spot is created, but only its number is kept. GetConfigLevel
    /// searches again on each call, so it follows the configuration that is loaded then.
    /// </summary>
    public static LuProgressSpot SpotFromLevelNumber(int levelNumber, LevelSet levelSet)
        => IsValidMainPathLevel(levelNumber, levelSet) ? new LuProgressSpot(GameMode.MainSequence, levelNumber, levelSet, null) : NoSpot();

    public static LuProgressSpot SpotFromTestLevelNumber(int levelNumber)
        => IsValidTestLevel(levelNumber) ? new LuProgressSpot(GameMode.TestSequence, levelNumber, LevelSet.Simple, null) : NoSpot();

    public static LuProgressSpot SpotFromShelfLevelNumber(int levelNumber)
        => IsValidShelfLevel(levelNumber) ? new LuProgressSpot(GameMode.ShelfSequence, levelNumber, LevelSet.Simple, null) : NoSpot();

    /// <summary>The current spot in the player's current sequence.</summary>
    public static LuProgressSpot CurrentSpot() => LuPlayerManager.Data.PuzzleMode.Value switch
    {
        "Test" => CurrentTestSequenceSpot(),
        "Shelf" => CurrentShelfSequenceSpot(),
        _ => CurrentMainSequenceSpot(),
    };

    /// <summary>
    /// The count of completed levels points to the next one: 11 completed gives level 12. After the
    /// last level of the set there is no next one, and the result is NoSpot.
    /// </summary>
    public static LuProgressSpot CurrentMainSequenceSpot()
        => SpotFromLevelNumber(LuPlayerManager.Data.PuzzlesCompleted + 1, LuPlayerManager.Data.SelectedLevelSet);

    /// <summary>
    /// With 0 completed, level 0 is out of range and the result is NoSpot.
    /// </summary>
    public static LuProgressSpot LastCompletedMainSequenceSpot()
        => SpotFromLevelNumber(LuPlayerManager.Data.PuzzlesCompleted, LuPlayerManager.Data.SelectedLevelSet);

    public static LuProgressSpot CurrentTestSequenceSpot() => SpotFromTestLevelNumber(LuPlayerManager.Data.TestLevelNumber);

    public static LuProgressSpot CurrentShelfSequenceSpot() => SpotFromShelfLevelNumber(LuPlayerManager.Data.ShelfLevelNumber);

    public static LuConfigLevel? GetConfigDataForMainSequenceLevel(int levelNumber, LevelSet levelSet) => FindLevel(GetMainKeys(levelSet), levelNumber);

    public static LuConfigLevel? GetConfigDataForTestSequenceLevel(int levelNumber) => FindLevel(LuGameConfig.Instance.TestLevelKeys, levelNumber);

    public static LuConfigLevel? GetConfigDataForShelfSequenceLevel(int levelNumber) => FindLevel(LuGameConfig.Instance.ShelfLevelKeys, levelNumber);

    /// <summary>
    /// Being within the length of the list isn't enough: the key must also lead to a level in
    /// LevelTable.
    /// </summary>
    public static bool IsValidMainPathLevel(int levelNumber, LevelSet levelSet) => GetConfigDataForMainSequenceLevel(levelNumber, levelSet) is not null;

    public static bool IsValidTestLevel(int levelNumber) => GetConfigDataForTestSequenceLevel(levelNumber) is not null;

    public static bool IsValidShelfLevel(int levelNumber) => GetConfigDataForShelfSequenceLevel(levelNumber) is not null;

    /// <summary>
    /// Counts the keys in the selected list without looking them up, so a key that has no level is
    /// included.
    /// </summary>
    public static int GetNumberOfMainPathLevels() => GetMainKeys(LuPlayerManager.Data.SelectedLevelSet).Count;

    /// <summary>The level's file, or null.</summary>
    public LuConfigLevel? GetConfigLevel() => Mode switch
    {
        GameMode.MainSequence => GetConfigDataForMainSequenceLevel(_levelNumber, SelectedLevelSet),
        GameMode.TestSequence => GetConfigDataForTestSequenceLevel(_levelNumber),
        GameMode.ShelfSequence => GetConfigDataForShelfSequenceLevel(_levelNumber),
        GameMode.DirectFromConfig => _configForDirect,
        _ => null,
    };

    /// <summary>The level's path below the folder of puzzles, without the extension.</summary>
    public string GetConfigFileName()
    {
        // A path such as "Config/Puzzles/A/B.zoconfig" becomes "A/B". The comparisons are
        // case-sensitive, and a part that doesn't match stays in the result. A spot without a
        // level gives an empty text.
        string path = GetConfigLevel()?.MainPath.ToString() ?? "";
        if (path.StartsWith(PuzzleFolder, StringComparison.Ordinal))
            path = path[PuzzleFolder.Length..];
        return path.EndsWith(PuzzleExtension, StringComparison.Ordinal) ? path[..^PuzzleExtension.Length] : path;
    }

    /// <summary>The name of the level's file in reports.</summary>
    internal string GetLevelKey() => GetConfigFileName().ToLowerInvariant();

    /// <summary>The location for reports from the level.</summary>
    internal string GetLocation() => "level" + LevelNumber.ToString(CultureInfo.InvariantCulture);

    /// <summary>
    /// Compares numbers only: with 11 completed, level 11 is done and level 12 is not, in whichever
    /// level set the spot lies. Spots outside the main sequence never count as completed.
    /// </summary>
    public bool IsCompleted() => Mode == GameMode.MainSequence && _levelNumber <= LuPlayerManager.Data.PuzzlesCompleted;

    public void SetCompleted()
    {
        // Replaying level 5 with 11 completed must not lower the count to 5, nor reset the
        // attempts counted for the current level.
        if (Mode != GameMode.MainSequence || IsCompleted())
            return;
        // Sets the count to this level's number and doesn't add 1. Completing level 20 with 11
        // completed thus marks levels 12 to 19 as done too.
        LuPlayerManager.Data.PuzzlesCompleted.Value = _levelNumber;
        LuPlayerManager.Data.PuzzleAttempts.Value = 0;
    }

    /// <summary>"Moderate 12: M12", for lists of levels.</summary>
    public string GetSummaryString()
    {
        string label = Mode switch
        {
            GameMode.MainSequence => $"{SelectedLevelSet} {_levelNumber}: ",
            GameMode.TestSequence => $"Test {_levelNumber}: ",
            GameMode.ShelfSequence => $"Shelf {_levelNumber}: ",
            GameMode.DirectFromConfig => "Config: ",
            _ => "No Spot",
        };
        // Without a level the key is null and adds nothing, so an empty spot reads just "No Spot".
        return label + GetConfigLevel()?.Key;
    }

    /// <summary>
    /// Simple is also the answer for a value outside the enum, so the result is never missing for
    /// lack of a case.
    /// </summary>
    private static ZoList<ZoString> GetMainKeys(LevelSet levelSet) => levelSet switch
    {
        LevelSet.Complex => LuGameConfig.Instance.ComplexLevelKeys,
        LevelSet.Moderate => LuGameConfig.Instance.ModerateLevelKeys,
        _ => LuGameConfig.Instance.SimpleLevelKeys,
    };

    /// <summary>
    /// Levels count from 1 and the list from 0, so level 12 reads keys[11]. Level 0, a number above
    /// Count, an empty entry and a key missing from LevelTable all give null.
    /// </summary>
    private static LuConfigLevel? FindLevel(ZoList<ZoString> keys, int levelNumber)
        => levelNumber >= 1 && levelNumber <= keys.Count && keys[levelNumber - 1].Value is { } key
            ? LuGameConfig.Instance.LevelTable.GetValue(key, null)?.Value
            : null;
}
