using System.Linq;

namespace Lumbrel.Tests.Rules;

public sealed class GameTests
{
    /// <summary>
    /// Whole games, action by action, against what was written down. A line that differs names the first action that now plays
    /// otherwise. When that is meant, the new game lies beside the test program, ready to take the old one's place.
    /// </summary>
    [TestCase("Plain", null)]
    [TestCase("Containers", ". . . . . . . / . r1 e2 . K4d b2 . / . s4d x w w . . / w . h . . U2 z2 / . . # # . c2R . / l2 . kR . oB . . / . S . iS . cS . / . . h . # . .")]
    [TestCase("Spreading", ". . . . . . . / . i1R . . . V1 . / . . . I1 . . . / . . . . . . . / . a1 . . . vG . / . . . . . . . / . . . A . . . / . s . . . i2S .")]
    [TestCase("Makers", ". . . . . . . / . . . M . . . / . C . . . . . / . . . . m5 . . / . D3 . . . . F1 / . . . . . C . / F . . Tg1 g . . / F . h g g . .")]
    public void GamesPlayAsRecorded(string name, string? picture)
    {
        var game = new PlayedGame(picture is null ? PlayedGame.Load(name) : TestLevel.Draw(picture), seed: 1);
        var played = new List<string> { $"{"load",-12} {game.Describe()}" };
        while (played.Count <= 40 && game.PlayOneAction() is { } action)
            played.Add($"{action,-12} {game.Describe()}");
        Compare(name, played);
    }

    /// <summary>
    /// Levels that nobody would author, with boosts, tricks and bought spins: a line for each game with how it ended and a checksum of
    /// the way there. The program in "bench" plays as many as one likes.
    /// </summary>
    [Test]
    public void OddLevelsPlayAsRecorded()
    {
        // The last one queues a pattern at every look at the goals.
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
        File.WriteAllLines(Path.Combine(AppContext.BaseDirectory, file), played);
        string[] recorded = File.ReadAllLines(Path.Combine(TestPackage.Folder, "games", file));
        for (int i = 0; i < played.Count; i++)
            Assert.That(played[i], Is.EqualTo(recorded.ElementAtOrDefault(i)), $"{name}, line {i + 1}");
        Assert.That(played, Has.Count.EqualTo(recorded.Length));
    }
}
