using System.Diagnostics;
using System.Linq;
using Lumbrel.Content.Tests;
using Lumbrel.Flow;
using Zorlane.Engine.Core;

namespace Lumbrel.Bench;

/// <summary>
/// Measures what the frames of a real match cost the main thread, without the graphics driver and the sound thread: <c>dotnet run
/// -c Release --project bench -- frames [level] [moves] [matches] [pages]</c>. The same match is played several times, and the
/// cheapest run of each frame counts, to exclude the effect of other work on the machine. With "pages" a single piece completes
/// each goal, so that the later pages of the board are measured, too.
/// </summary>
internal static class MatchFrames
{
    private const float RestSeconds = 10f;

    public static void Run(string level, int moves, int matches, bool withPages)
    {
        using var game = new ShippedGame();
        var frames = new List<Frame>();
        string state = "";
        var moment = default(Moment);
        game.Test.PlayFrame = seconds =>
        {
            long bytes = GC.GetAllocatedBytesForCurrentThread(), start = Stopwatch.GetTimestamp();
            bool goesOn = game.Test.Host.Step(seconds);
            var time = Stopwatch.GetElapsedTime(start);
            bytes = GC.GetAllocatedBytesForCurrentThread() - bytes;
            moment = game.State == state ? moment with { Frame = moment.Frame + 1 } : new Moment(moment.State + 1, 0);
            state = game.State;
            frames.Add(new Frame(moment, state, time.TotalMilliseconds, bytes, game.Test.Drawn.Batches.Length, game.Test.Drawn.Items.Length));
            return goesOn;
        };

        List<List<Frame>> rest = [], play = [];
        for (int match = 0; match < matches; match++)
        {
            game.BeginLevel(level);
            game.Wait(RestSeconds);
            Restart();
            game.Wait(RestSeconds);
            rest.Add([.. frames]);

            Restart();
            var choices = new ZoRandomGenerator(1);
            string goal = "";
            for (int move = 0; move < moves && game.State == LuStateWaitingForAction.Name; move++)
            {
                if (withPages && ShippedGame.Logic.GoalEventName != goal)
                {
                    goal = ShippedGame.Logic.GoalEventName;
                    ShippedGame.LeaveToDo(1);
                }
                game.PlayMove(choices);
            }
            play.Add([.. frames]);
            game.FinishMatch();
        }
        Print($"{level} at rest", rest);
        Print($"{level}, {moves} moves", play);

        void Restart()
        {
            frames.Clear();
            moment = default;
        }
    }

    /// <summary>
    /// A state can last a frame longer in one match than in another, so frames are compared by their place in it. Those that only a
    /// few matches have are left out.
    /// </summary>
    private static void Print(string what, List<List<Frame>> matches)
    {
        var frames = matches.SelectMany(static match => match).GroupBy(static frame => frame.Moment).Where(runs => 2 * runs.Count() > matches.Count)
            .Select(static runs => runs.First() with { Milliseconds = runs.Min(static run => run.Milliseconds), Bytes = runs.Min(static run => run.Bytes) }).ToList();
        double[] times = [.. frames.Select(static frame => frame.Milliseconds).Order()];
        long[] bytes = [.. frames.Select(static frame => frame.Bytes).Order()];
        Console.WriteLine($"{what}: {frames.Count} frames; ms: half {times[times.Length / 2]:N2}, longest {times[^1]:N2} in {frames.MaxBy(static frame => frame.Milliseconds).State}; " +
            $"bytes: half {bytes[bytes.Length / 2]:N0}, average {bytes.Average():N0}, most {bytes[^1]:N0} in {frames.MaxBy(static frame => frame.Bytes).State}; " +
            $"batches: most {frames.Max(static frame => frame.Batches)}; pictures: most {frames.Max(static frame => frame.Items)}");
    }

    /// <summary>The number of states so far, and of frames since the last one began.</summary>
    private readonly record struct Moment(int State, int Frame);

    private readonly record struct Frame(Moment Moment, string State, double Milliseconds, long Bytes, int Batches, int Items);
}
