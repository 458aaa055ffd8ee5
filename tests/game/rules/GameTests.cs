using System.Linq;

namespace Lumbrel.Tests.Rules;

public sealed class GameTests
{
    /// <summary>
    /// Compares whole games with their records, action by action. The first line that differs names the first changed action.
    /// </summary>
    [TestCase("Plain", null)]
    [TestCase("Containers", TestLevel.Containers)]
    [TestCase("Spreading", TestLevel.Spreading)]
    [TestCase("Makers", TestLevel.Makers)]
    public void GamesPlayAsRecorded(string name, string? picture)
    {
        var game = new PlayedGame(picture is null ? PlayedGame.Load(name) : TestLevel.Draw(picture), seed: 1);
        var played = new List<string> { $"{"load",-12} {game.Describe()}" };
        while (played.Count <= 40 && game.PlayOneAction() is { } action)
            played.Add($"{action,-12} {game.Describe()}");
        Compare(name, played);
    }

    /// <summary>
    /// Plays levels that no author would write, with boosts, tricks and bought spins. Each game has a line with its end and a
    /// checksum of its course. The program in "bench" plays any number of them.
    /// </summary>
    [Test]
    public void OddLevelsPlayAsRecorded()
    {
        // The last level queues a pattern at every check of the goals.
        Compare("Odd", [.. Enumerable.Range(0, 60).Append(1669).Select(PlayOddLevel)]);
    }

    private static string PlayOddLevel(int seed)
    {
        var game = new PlayedGame(OddLevel.Make(seed), seed);
        game.ApplyBoosts();
        uint sum = 0;
        int actions = 0;
        for (; actions < 30 && game.PlayOneAction() is not null; actions++)
        {
            game.TryTrick();
            foreach (char c in game.Describe())
                sum = unchecked((sum ^ c) * 16777619);
        }
        return $"seed {seed,-5} {actions,2} actions {sum:x8} {game.Describe()}";
    }

    private static void Compare(string name, List<string> played)
    {
        string file = $"{name}.txt";
        string written = Path.Combine(AppContext.BaseDirectory, file);
        File.WriteAllLines(written, played);
        string[] recorded = File.ReadAllLines(Path.Combine(TestPackage.Folder, "games", file));
        string advice = $"If the rules or the level were meant to change, copy {written} to tests/game/package/games/{file}.";
        for (int i = 0; i < played.Count; i++)
            Assert.That(played[i], Is.EqualTo(recorded.ElementAtOrDefault(i)), $"{name}, line {i + 1}. {advice}");
        Assert.That(played, Has.Count.EqualTo(recorded.Length), advice);
    }
}
