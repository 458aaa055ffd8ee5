using System.Linq;
using Lumbrel.Flow;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Lumbrel.Content.Tests;

/// <summary>
/// Checks that an evening of matches leaves nothing behind: equal matches end with the same objects, in the scenes and in the
/// pools, and with the same memory. Memory is only judged in a long run, because in a short one the work of other threads can use
/// more memory than three matches leave.
/// </summary>
public sealed class EnduranceTests
{
    private const int Moves = 8;

    /// <summary>The memory in which the test's own host records each sound, call and log line.</summary>
    private const int NotesOfAMatch = 1_000_000;

    /// <summary>The clock on the screen creates a new text each second.</summary>
    private const int AlmostNothing = 100;

    [Test]
    public void MatchesLeaveNothingBehind()
    {
        int matches = Math.Max(LongRun.Rounds(3), 3);
        using var game = new ShippedGame();
        Play(game);

        // A new board is created while the last one is still visible, so the pools reach their full size in the second match.
        Play(game);
        var objects = Count(game);
        long memory = GC.GetTotalMemory(forceFullCollection: true);
        for (int match = 3; match <= matches; match++)
        {
            Play(game);
            Assert.That(Count(game).Except(objects), Is.Empty, $"after match {match}");
        }
        long grown = (GC.GetTotalMemory(forceFullCollection: true) - memory) / (matches - 2);
        TestContext.Out.WriteLine($"{objects.Values.Sum()} objects, {memory / 1e6:N1} MB, {grown / 1e3:N0} kB more after each match");
        if (LongRun.IsWanted)
            Assert.That(grown, Is.LessThan(NotesOfAMatch));
        Assert.That(game.Errors, Is.Empty);
    }

    [Test]
    public void AFrameAtRestNeedsNoMemory()
    {
        const int frames = 300;
        using var game = new ShippedGame();
        game.BeginLevel("S12");
        game.Wait(10f);

        // Music is decoded by the thread that mixes. In a test that is this one, so the decoding would count for its frames.
        foreach (var root in game.Test.Host.Scenes.Own.Roots)
            root.GetAll<Voice>(below: true).ForEach(static voice => voice.Stop());
        long before = GC.GetAllocatedBytesForCurrentThread();
        game.Step(frames);
        long bytes = (GC.GetAllocatedBytesForCurrentThread() - before) / frames;
        TestContext.Out.WriteLine($"{bytes} bytes a frame");
        Assert.That(bytes, Is.LessThan(AlmostNothing));
    }

    /// <summary>Compares everything that is drawn in a new game and in one that has been open for a month.</summary>
    [Test]
    public void AfterAMonthTheSameMovesLookTheSame()
    {
        const double month = 30 * 24 * 3600;
        var (first, late) = (Film(openFor: 0), Film(openFor: month));
        Assert.That(late, Has.Count.EqualTo(first.Count));
        for (int frame = 0; frame < first.Count; frame++)
            Assert.That(late[frame], Is.EqualTo(first[frame]), $"frame {frame}");
    }

    private static List<(string Path, Rect Pixels)[]> Film(double openFor)
    {
        using var game = new ShippedGame(openFor: openFor);
        var film = new List<(string, Rect)[]>();
        game.Test.PlayFrame = seconds =>
        {
            bool goesOn = game.Test.Host.Step(seconds);
            film.Add(Array.ConvertAll(game.Test.Drawn.Items.ToArray(), static item => (item.Source.Object.Path, item.Pixels)));
            return goesOn;
        };
        Play(game);
        return film;
    }

    private static void Play(ShippedGame game)
    {
        game.BeginLevel("S12");
        var choices = new ZoRandomGenerator(1);
        for (int move = 0; move < Moves && game.State == LuStateWaitingForAction.Name; move++)
            game.PlayMove(choices);
        game.FinishMatch();
    }

    /// <summary>The number of objects with each name, in scenes and pools.</summary>
    private static Dictionary<string, int> Count(ShippedGame game)
    {
        var counts = new Dictionary<string, int>();
        foreach (var root in game.Test.Host.Scenes.Loaded.Append(game.Test.Host.Scenes.Own).SelectMany(static scene => scene.Roots))
            Add(root.Transform);
        return counts;

        void Add(Transform it)
        {
            string name = it.Object.Name.Split(" at ")[0]; // a pooled view still has its last position in its name
            if (name.EndsWith("Normal", StringComparison.Ordinal))
                name = "plain gem"; // pools keep the same number of them after each match, but not always of the same colour
            counts[name] = counts.GetValueOrDefault(name) + 1;
            foreach (var child in it.Children)
                Add(child);
        }
    }
}
