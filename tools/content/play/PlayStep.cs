using System.Linq;
using System.Text.Json;
using Lumbrel.Content.Levels;

namespace Lumbrel.Content.Play;

/// <summary>
/// Plays levels and stores the results. These only depend on the level, the scores and the rules, so an unchanged level isn't
/// played again. The quality of a level is judged elsewhere.
/// </summary>
internal sealed class PlayStep(LevelReader reader, Predicate<ContentFile>? choice = null) : IStep
{
    private const string Trials = "Trials/", Extension = ".trial";

    /// <summary>The parts of the main configuration that affect the course of a level.</summary>
    private static readonly string[] _deciding = ["ScoringTable", "Combos", "SuperwildsAffectAdjacent", "SmartBurstMakesArea", "DeterministicBursts", "ChooseSuperwildColor"];

    public void Plan(Workshop workshop)
    {
        string deciding = string.Concat(workshop.AuthoredIn(LevelStep.MainFile).Select(ReadDeciding));
        foreach (var file in workshop.AuthoredIn(LevelReader.Levels))
            if (choice?.Invoke(file) != false)
                workshop.Add(new Job(this, [file], made => made.Keep(Trials + file.Name + Extension, JsonSerializer.SerializeToUtf8Bytes(LevelTrial.Play(reader.Read(file))))) { Settings = deciding });
    }

    /// <summary>Returns the results of this run and earlier ones, with the levels' files.</summary>
    public static IEnumerable<(ContentFile File, LevelTrial Trial)> Find(Workshop workshop) =>
        workshop.MadeIn(Trials, Extension).Select(made => (
            workshop.AuthoredIn(LevelReader.Levels + made.Name + ".").Single(), JsonSerializer.Deserialize<LevelTrial>(made.ReadBytes())!));

    private static string ReadDeciding(ContentFile main)
    {
        using var configuration = main.ReadJson();
        return string.Join('\n', configuration.RootElement.EnumerateObject().Where(member => _deciding.Contains(member.Name)).Select(member => member.ToString()));
    }
}
