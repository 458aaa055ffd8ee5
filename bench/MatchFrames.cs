using System.Diagnostics;
using System.Linq;
using Lumbrel.Content.Tests;
using Lumbrel.Flow;
using Zorlane.Engine.Core;

namespace Lumbrel.Bench;

/// <summary>
/// Measures what the frames of a real match cost the main thread, without the graphics driver and the sound thread: <c>dotnet run
/// -c Release --project bench -- frames [level] [moves] [matches]</c>. The same match is played several times, and the cheapest
/// run of each frame counts, to exclude the effect of other work on the machine.
/// </summary>
internal static class MatchFrames
{
    private const float RestSeconds = 10f;

    public static void Run(string level, int moves, int matches)
    {
        using var game = new ShippedGame();
        var frames = new List<Frame>();
        game.Test.PlayFrame = seconds =>
        {
            long bytes = GC.GetAllocatedBytesForCurrentThread(), start = Stopwatch.GetTimestamp();
            bool goesOn = game.Test.Host.Step(seconds);
            var time = Stopwatch.GetElapsedTime(start);
            frames.Add(new Frame(time.TotalMilliseconds, GC.GetAllocatedBytesForCurrentThread() - bytes, game.Test.Drawn.Batches.Length, game.Test.Drawn.Items.Length));
            return goesOn;
        };

        List<Frame> rest = [], play = [];
        for (int match = 0; match < matches; match++)
        {
            game.BeginLevel(level);
            game.Wait(RestSeconds);
            frames.Clear();
            game.Wait(RestSeconds);
            Keep(frames, rest);

            var choices = new ZoRandomGenerator(1);
            for (int move = 0; move < moves && game.State == LuStateWaitingForAction.Name; move++)
                game.PlayMove(choices);
            Keep(frames, play);
            game.FinishMatch();
        }
        Print($"{level} at rest", rest);
        Print($"{level}, {moves} moves", play);
    }

    private static void Keep(List<Frame> frames, List<Frame> best)
    {
        for (int i = 0; i < frames.Count; i++)
        {
            if (i == best.Count)
                best.Add(frames[i]);
            else
                best[i] = new Frame(Math.Min(best[i].Milliseconds, frames[i].Milliseconds), Math.Min(best[i].Bytes, frames[i].Bytes), frames[i].Batches, frames[i].Items);
        }
        frames.Clear();
    }

    private static void Print(string what, List<Frame> frames)
    {
        double[] times = [.. frames.Select(static frame => frame.Milliseconds).Order()];
        long[] bytes = [.. frames.Select(static frame => frame.Bytes).Order()];
        Console.WriteLine($"{what}: {frames.Count} frames; ms: half {times[times.Length / 2]:N2}, longest {times[^1]:N2}; " +
            $"bytes: half {bytes[bytes.Length / 2]:N0}, average {bytes.Average():N0}, most {bytes[^1]:N0}; " +
            $"batches: most {frames.Max(static frame => frame.Batches)}; pictures: most {frames.Max(static frame => frame.Items)}");
    }

    private readonly record struct Frame(double Milliseconds, long Bytes, int Batches, int Items);
}
