/*
 * Plans the jobs that check the authored levels and the main configuration. Each main file gets a
 * job for CheckLists, all levels together get one for CheckTextKeys, and each level gets its own,
 * which runs LevelRules on it. The errors of all three reach the job's output through At, which
 * turns a key into a line by searching the text of the file. The tags of the rules screen are read
 * while planning, before any level job is added, because they are part of its settings.
 */
using System.Linq;
using System.Text.RegularExpressions;
using Lumbrel.Data;
using Lumbrel.Rules;
using Zorlane.Host;

namespace Lumbrel.Content.Levels;

/// <summary>Reports levels that the game can load but that can't be played, and lists with missing or unknown levels.</summary>
internal sealed partial class LevelStep(LevelReader reader) : IStep
{
    public const string MainFile = "StreamingAssets/Config/LumbrelConfig.zoconfig";
    private const string RulesScreen = "Interface/Rules.prefab";

    /// <summary>
    /// CheckLists calls a level unplayed if none of these names it, so a new list of the game must
    /// be added here.
    /// </summary>
    private static readonly string[] _lists =
    [
        nameof(LuGameConfig.SimpleLevelKeys), nameof(LuGameConfig.ModerateLevelKeys), nameof(LuGameConfig.ComplexLevelKeys),
        nameof(LuGameConfig.TestLevelKeys), nameof(LuGameConfig.ShelfLevelKeys),
    ];

    public void Plan(Workshop workshop)
    {
        ContentFile[] levels = [.. workshop.AuthoredIn(LevelReader.Levels)];
        foreach (var main in workshop.AuthoredIn(MainFile))
            workshop.Add(new Job(this, [main], made => CheckLists(main, made)));
        // One job takes all levels, because a key used twice only shows when the files are
        // compared.
        workshop.Add(new Job(this, levels, made => CheckTextKeys(levels, made)));

        var ruleTags = ReadRuleTags(workshop);
        // The verdict on a level depends on more than its file: on these tags and on the game's
        // code, which LevelRules uses to make gems. So both go into the Settings of the job.
        string deciding = string.Join(' ', ruleTags) + GameCode.Hash;
        foreach (var file in levels)
            workshop.Add(new Job(this, [file], made => Find(reader.Read(file), file, ruleTags).ForEach(made.Fault)) { Settings = deciding });
    }

    /// <summary>Finds errors that spoil a level for every player.</summary>
    public static List<ContentFault> Find(LuConfigLevel level, ContentFile file, LuGemPiece.Tag[] ruleTags) =>
        [.. new LevelRules(level, ruleTags).Find().Select(fault => At(fault.Word, file, fault.Message))];

    /// <summary>Creates an error at the first place where the file contains the word.</summary>
    public static ContentFault At(string word, ContentFile file, string message)
    {
        string text = file.ReadText();
        int line = text.AsSpan(0, Math.Max(0, text.IndexOf($"\"{word}\":", StringComparison.Ordinal))).Count('\n') + 1;
        return new(file.Path, line, word, message);
    }

    /// <summary>Reads the tags explained by the rules screen.</summary>
    public static LuGemPiece.Tag[] ReadRuleTags(Workshop workshop)
    {
        // Without an authored rules screen there are no tags, so LevelRules finds nothing to
        // explain.
        if (workshop.AuthoredIn(RulesScreen).FirstOrDefault() is not { } rulesScreen)
            return [];
        using var template = rulesScreen.ReadJson();
        // A missing property or a name that is no Tag throws here and so stops the planning.
        return [.. template.RootElement.GetProperty("LuPuzzleRulesDialog").GetProperty("RuleFilters").EnumerateArray().Select(tag => Enum.Parse<LuGemPiece.Tag>(tag.GetString()!))];
    }

    /// <summary>Returns the English name, even of a level that can't be read.</summary>
    public static string TitleOf(ContentFile level) => Title().Match(level.ReadText()).Groups[1].Value;

    /// <summary>During a match, a missing level is silently replaced with the first one of its set.</summary>
    private static void CheckLists(ContentFile main, JobOutput made)
    {
        using var configuration = main.ReadJson();
        if (!configuration.RootElement.TryGetProperty(nameof(LuGameConfig.LevelTable), out var table))
            return;
        var listed = new HashSet<string>();
        foreach (string list in _lists)
        {
            if (!configuration.RootElement.TryGetProperty(list, out var keys))
                continue;
            foreach (string key in keys.EnumerateArray().Select(key => key.GetString()!))
            {
                // Names missing from the table may be added too, since the loop at the end only
                // goes through levels that the table has.
                listed.Add(key);
                if (!table.TryGetProperty(key, out _))
                    made.Fault(At(list, main, $"names \"{key}\", which the {nameof(LuGameConfig.LevelTable)} doesn't have"));
            }
        }
        // Must wait until all lists are read, or levels of a later list would be reported.
        foreach (var level in table.EnumerateObject())
            if (!listed.Contains(level.Name))
                made.Fault(At(level.Name, main, $"is in none of the lists {string.Join(", ", _lists)}, so it is never played"));
    }

    private static void CheckTextKeys(ContentFile[] levels, JobOutput made)
    {
        var owners = new Dictionary<string, ContentFile>();
        // The first level with a key owns it, and each later one is reported with the owner's
        // name. Files without a key are passed over here, as LevelRules reports those.
        foreach (var level in levels)
            if (TextKey().Match(level.ReadText()) is { Success: true } name && !owners.TryAdd(name.Groups[1].Value, level))
                made.Fault(At(nameof(LuConfigLevel.LevelName), level, $"has the _textKey of {owners[name.Groups[1].Value].Name}, so other languages would show that level's name"));
    }

    /// <summary>
    /// The part [^}]* can't cross a closing brace, so the key is taken from LevelName itself and
    /// not from an object after it.
    /// </summary>
    [GeneratedRegex("""
        "LevelName"\s*:\s*\{[^}]*"_textKey"\s*:\s*"([^"]+)"
        """)]
    private static partial Regex TextKey();

    /// <summary>
    /// If nothing matches, the group is empty, so TitleOf returns an empty string and doesn't
    /// throw.
    /// </summary>
    [GeneratedRegex("""
        "LevelName"\s*:\s*\{[^}]*"_englishText"\s*:\s*"([^"]+)"
        """)]
    private static partial Regex Title();
}
