using System.Linq;
using Lumbrel.Data;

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
        string[] played = Play(picture is null ? PlayedGame.Load(name) : TestLevel.Draw(picture), seed: 1, actions: 40);
        string file = $"{name}.txt";
        File.WriteAllLines(Path.Combine(AppContext.BaseDirectory, file), played);
        string[] recorded = File.ReadAllLines(Path.Combine(TestPackage.Folder, "games", file));
        for (int i = 0; i < played.Length; i++)
            Assert.That(played[i], Is.EqualTo(recorded.ElementAtOrDefault(i)), $"{name}, action {i}");
        Assert.That(played, Has.Length.EqualTo(recorded.Length));
    }

    /// <summary>A sample; the program in "bench" plays as many as one likes.</summary>
    [Test]
    public void OddLevelsPlayToTheirEnd()
    {
        // The last one queues a pattern at every look at the goals.
        foreach (int seed in Enumerable.Range(0, 40).Append(1669))
        {
            string[] played = Play(OddLevel.Make(seed), seed, actions: 30);
            if (seed % 10 == 0)
                Assert.That(Play(OddLevel.Make(seed), seed, actions: 30), Is.EqualTo(played), $"seed {seed}");
        }
    }

    private static string[] Play(LuConfigLevel level, int seed, int actions)
    {
        var game = new PlayedGame(level, seed);
        var lines = new List<string> { $"{"load",-12} {game.Describe()}" };
        while (lines.Count <= actions && game.PlayOneAction() is { } action)
            lines.Add($"{action,-12} {game.Describe()}");
        return [.. lines];
    }
}
