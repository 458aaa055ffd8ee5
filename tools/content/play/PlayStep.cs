using System.Linq;
using System.Text.Json;
using Lumbrel.Content.Levels;
using Lumbrel.Data;

namespace Lumbrel.Content.Play;

/// <summary>
/// Plays levels and stores the results. These depend on the level, the game's code and the main configuration, so an unchanged
/// level isn't played again. The quality of a level is judged elsewhere.
/// </summary>
internal sealed class PlayStep(LevelReader reader, Predicate<ContentFile>? choice = null) : IStep
{
    private const string Trials = "Trials/", Extension = ".trial";

    /// <summary>The parts of the main configuration that don't affect a game. A part that isn't listed here counts as a rule.</summary>
    private static readonly string[] _undeciding =
    [
        nameof(LuGameConfig.LevelTable), nameof(LuGameConfig.SimpleLevelKeys), nameof(LuGameConfig.ModerateLevelKeys), nameof(LuGameConfig.ComplexLevelKeys),
        nameof(LuGameConfig.TestLevelKeys), nameof(LuGameConfig.ShelfLevelKeys), nameof(LuGameConfig.MasterViewTable), nameof(LuGameConfig.LightWeightViewTable),
    ];

    public void Plan(Workshop workshop)
    {
        string rules = ReadRules(workshop);
        foreach (var file in workshop.AuthoredIn(LevelReader.Levels))
            if (choice?.Invoke(file) != false)
                workshop.Add(new Job(this, [file], made => made.Keep(Trials + file.Name + Extension, JsonSerializer.SerializeToUtf8Bytes(LevelTrial.Play(reader.Read(file))))) { Settings = rules });
    }

    /// <summary>Returns the results of this run and earlier ones, with the levels' files.</summary>
    public static IEnumerable<(ContentFile File, LevelTrial Trial)> Find(Workshop workshop) =>
        workshop.MadeIn(Trials, Extension).Select(made => (
            workshop.AuthoredIn(LevelReader.Levels + made.Name + ".").Single(), JsonSerializer.Deserialize<LevelTrial>(made.ReadBytes())!));

    /// <summary>Returns everything besides the level itself that decides a game, as text.</summary>
    public static string ReadRules(Workshop workshop) => GameCode.Hash + string.Concat(workshop.AuthoredIn(LevelStep.MainFile).Select(static main =>
    {
        using var configuration = main.ReadJson();
        return string.Concat(configuration.RootElement.EnumerateObject().Where(static member => !_undeciding.Contains(member.Name))
            .Select(static member => member.Name + JsonSerializer.Serialize(member.Value))); // without its comments
    }));
}
