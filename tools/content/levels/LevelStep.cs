using System.Linq;
using System.Text.Json;
using Lumbrel.Data;
using Lumbrel.Rules;

namespace Lumbrel.Content.Levels;

/// <summary>
/// Looks at each level as a player would: first for what only shows in play, then by playing it some dozen times. What it
/// finds depends on the level, the scores and the rules alone, so an unchanged level is never played again.
/// </summary>
internal sealed class LevelStep : IStep, IDisposable
{
    private const string Levels = "StreamingAssets/Config/Puzzles/";
    private const string MainFile = "StreamingAssets/Config/LumbrelConfig.zoconfig";
    private const string RulesScreen = "Interface/Rules.prefab";

    /// <summary>Of the main configuration, this decides how a level goes.</summary>
    private static readonly string[] _deciding = ["ScoringTable", "Combos", "SuperwildsAffectAdjacent", "SmartBurstMakesArea", "DeterministicBursts", "ChooseSuperwildColor"];

    private static readonly JsonDocumentOptions _withComments = new() { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true };

    private Lazy<LevelReader>? _reader;
    private string? _package;

    public void Plan(Workshop workshop)
    {
        if (workshop.AuthoredIn(MainFile).FirstOrDefault() is not { } main)
            return;
        ContentFile[] configuration = [.. workshop.Made.Where(file => file.Path.EndsWith(".zoconfig", StringComparison.Ordinal))];
        _reader = new Lazy<LevelReader>(() => Open(configuration));
        var ruleTags = ReadRuleTags(workshop.AuthoredIn(RulesScreen).FirstOrDefault());
        string deciding = ReadDeciding(main) + string.Join(' ', ruleTags);
        foreach (ContentFile file in workshop.AuthoredIn(Levels))
            workshop.Add(new Job(this, [file], made => Check(file, ruleTags, made)) { Settings = deciding });
    }

    public void Dispose()
    {
        if (_reader?.IsValueCreated == true)
            _reader.Value.Dispose();
        if (_package is not null)
            Directory.Delete(_package, recursive: true);
    }

    /// <summary>The tags that the rules screen explains.</summary>
    public static LuGemPiece.Tag[] ReadRuleTags(ContentFile? rulesScreen)
    {
        if (rulesScreen is null)
            return [];
        using var template = JsonDocument.Parse(rulesScreen.ReadText(), _withComments);
        return [.. template.RootElement.GetProperty("LuPuzzleRulesDialog").GetProperty("RuleFilters").EnumerateArray().Select(tag => Enum.Parse<LuGemPiece.Tag>(tag.GetString()!))];
    }

    private void Check(ContentFile file, LuGemPiece.Tag[] ruleTags, JobOutput made)
    {
        string text = file.ReadText();
        LuConfigLevel level = _reader!.Value.Read(file.Name, text);
        var faults = new LevelRules(level, ruleTags).Find();
        foreach (var (word, message) in faults.Count > 0 ? faults : LevelJudge.Find(level, new LevelTrial(level)))
            made.Fault(file, LineOf(word, text), word, message);
    }

    private static int LineOf(string word, string text) => text.AsSpan(0, Math.Max(0, text.IndexOf($"\"{word}\":", StringComparison.Ordinal))).Count('\n') + 1;

    private static string ReadDeciding(ContentFile main)
    {
        using var configuration = JsonDocument.Parse(main.ReadText(), _withComments);
        return string.Join('\n', configuration.RootElement.EnumerateObject().Where(member => _deciding.Contains(member.Name)).Select(member => member.ToString()));
    }

    /// <summary>The package isn't put together yet when the levels are looked at.</summary>
    private LevelReader Open(ContentFile[] configuration)
    {
        _package = Directory.CreateTempSubdirectory("levels").FullName;
        foreach (ContentFile file in configuration)
        {
            string target = Path.Combine(_package, file.Path);
            Directory.CreateDirectory(Path.GetDirectoryName(target)!);
            File.Copy(file.FullPath, target);
        }
        return new LevelReader(_package);
    }
}
