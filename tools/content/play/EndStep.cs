using System.Linq;
using System.Text.Json;
using Lumbrel.Content.Levels;
using Zorlane.Host;

namespace Lumbrel.Content.Play;

/// <summary>
/// Plays a few random games of each level, which shows quickly whether it can be played to its end. A draft doesn't have to, so
/// that its author can look at it.
/// </summary>
internal sealed class EndStep(LevelReader reader) : IStep
{
    private const int Games = 2;
    private const string Endless = "Endless/";

    public void Plan(Workshop workshop)
    {
        string rules = PlayStep.ReadRules(workshop);
        foreach (var file in workshop.AuthoredIn(LevelReader.Levels))
            workshop.Add(new Job(this, [file], made => Play(file, made)) { Settings = rules });
    }

    /// <summary>Returns a warning for each level with an unfinished game.</summary>
    public static List<ContentFault> Find(Workshop workshop) => [.. workshop.MadeIn(Endless).Select(made =>
    {
        var game = JsonSerializer.Deserialize<Standstill>(made.ReadBytes())!;
        return LevelStep.At(game.Goal, workshop.AuthoredIn(LevelReader.Levels + made.Name + ".").Single(), game.Describe());
    })];

    private void Play(ContentFile file, JobOutput made)
    {
        var level = reader.Read(file);
        if (Enumerable.Range(0, Games).Select(seed => Standstill.Find(level, seed)).FirstOrDefault(static game => game is not null) is { } game)
            made.Keep(Endless + file.Name, JsonSerializer.SerializeToUtf8Bytes(game));
    }
}
