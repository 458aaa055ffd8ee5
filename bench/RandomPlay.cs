/*
 * Run starts one thread per processor, and the players draw seeds from a shared counter until the
 * range is used up. Each seed is played twice: the first game records a description after each
 * action, the second is compared with it. Exceptions become faults, grouped by their text, and the
 * main thread meanwhile prints progress and watches for a player whose game no longer reports
 * steps. The exit code is 0 only if no fault was found and nothing hung.
 */
using System.Collections.Concurrent;
using System.Diagnostics;
using System.Linq;
using Lumbrel.Content.Tests;
using Lumbrel.Data;
using Lumbrel.Tests;
using Zorlane.Engine.Core;
using Zorlane.Host.Headless;

namespace Lumbrel.Bench;

/// <summary>
/// Plays random games on all cores and prints the seeds that break a rule, never end, or play differently the second time:
/// <c>play [games] [first seed]</c> in odd levels, <c>levels [games] [first seed]</c> in the shipped ones.
/// </summary>
internal static class RandomPlay
{
    private const int ActionsAGame = 60;
    private const int MostStepsAGame = 100_000;
    /// <summary>
    /// 16 &lt;&lt; 20 is 16,777,216 bytes, for each player's thread.
    /// </summary>
    private const int StackSize = 16 << 20;

    /// <summary>A step takes microseconds, so one that takes this long hangs, however busy the machine is.</summary>
    private static readonly TimeSpan _longestStep = TimeSpan.FromMinutes(5);

    public static int Run(int games, int firstSeed, bool inShippedLevels)
    {
        string package = inShippedLevels ? ShippedGame.Package : Path.Combine(AppContext.BaseDirectory, "package");
        using var host = new HeadlessHost(package);
        var log = new LogCounter();
        ZoDebug.Sink = log;
        // Touches the shared configuration on this thread, before any player runs.
        _ = LuGameConfig.Instance;
        // Sorted, because a seed selects its level by position, and the order in which a directory
        // lists its files isn't guaranteed.
        LuConfigLevel[] levels = inShippedLevels
            ? [.. Directory.GetFiles(Path.Combine(package, "Config/Puzzles")).Select(Path.GetFileNameWithoutExtension).Order().Select(PlayedGame.Load!)]
            : [];

        var faults = new ConcurrentDictionary<string, ConcurrentQueue<int>>();
        var players = new Player[Environment.ProcessorCount];
        // Increment returns the new value, so the counter starts one below the first seed. The end
        // is exclusive: with first seed 0 and 100 games, seeds 0 to 99 are played.
        int next = firstSeed - 1;
        for (int i = 0; i < players.Length; i++)
        {
            var player = players[i] = new Player(levels);
            // A background thread doesn't keep the process alive, so Run can return while a player
            // still hangs.
            player.Thread = new Thread(() => player.Play(() => Interlocked.Increment(ref next), firstSeed + games, faults), StackSize) { IsBackground = true };
            player.Thread.Start();
        }
        int tenths = 0;
        while (Array.Exists(players, static player => player.Thread.IsAlive))
        {
            // Counts seeds handed out, not games finished. With 100,000 games a line is due every
            // 10,000 seeds, and the loop catches up if several became due during one sleep.
            for (; tenths < 9 && next - firstSeed >= games / 10 * (tenths + 1); tenths++)
                Console.WriteLine($"{tenths + 1}0 % played, {faults.Count} kinds of faults.");
            if (Array.Find(players, static player => player.IsStuck) is { } stuck)
            {
                Console.WriteLine($"Seed {stuck.Seed} hangs in a step.");
                return 1;
            }
            Thread.Sleep(100);
        }
        log.PrintCounts();
        foreach (var (fault, seeds) in faults)
            Console.WriteLine($"{seeds.Count} games, seeds {string.Join(", ", seeds.Take(5))}: {fault}");
        Console.WriteLine($"{games} games played, {faults.Values.Sum(static seeds => seeds.Count)} with faults.");
        return faults.IsEmpty ? 0 : 1;
    }

    /// <summary>
    /// The course belongs to the player's own thread, while the main thread reads the seed and the
    /// time of the last step.
    /// </summary>
    private sealed class Player(LuConfigLevel[] levels)
    {
        private readonly List<string> _course = [];
        private long _lastStep = Stopwatch.GetTimestamp();

        public Thread Thread { get; set; } = null!;

        public int Seed { get; private set; }

        /// <summary>
        /// A player that has finished no longer renews its time, so it must not count as stuck.
        /// </summary>
        public bool IsStuck => Thread.IsAlive && Stopwatch.GetElapsedTime(Volatile.Read(ref _lastStep)) > _longestStep;

        public void Play(Func<int> takeSeed, int end, ConcurrentDictionary<string, ConcurrentQueue<int>> faults)
        {
            for (Seed = takeSeed(); Seed < end; Seed = takeSeed())
            {
                try
                {
                    _course.Clear();
                    PlayGame(_course.Add);
                    int action = 0;
                    PlayGame(state =>
                    {
                        // The count is checked first, so a second game that outlasts the first is
                        // reported as different instead of failing on the index.
                        if (action >= _course.Count || _course[action++] != state)
                            throw new InvalidDataException("The seed plays another game the second time.");
                    });
                }
                catch (Exception exception)
                {
                    // The text is the key for grouping. Four lines hold the start of the exception
                    // and its stack trace, enough to tell faults apart while equal ones from
                    // different seeds still meet.
                    string fault = exception is InvalidDataException ? exception.Message : string.Join('\n', exception.ToString().Split('\n').Take(4));
                    faults.GetOrAdd(fault, static _ => []).Enqueue(Seed);
                }
            }
        }

        private void PlayGame(Action<string> show)
        {
            int steps = 0;
            Volatile.Write(ref _lastStep, Stopwatch.GetTimestamp());
            // With 3 shipped levels, seed 7 plays the one at index 1. Without any, the seed also
            // makes the level.
            var game = new PlayedGame(levels.Length > 0 ? levels[Seed % levels.Length] : OddLevel.Make(Seed), Seed)
            {
                Shown = _ =>
                {
                    // Each step renews the time that IsStuck reads. The limit below catches the
                    // other case, a game that keeps stepping without end.
                    Volatile.Write(ref _lastStep, Stopwatch.GetTimestamp());
                    if (++steps > MostStepsAGame)
                        throw new InvalidDataException("The game doesn't end.");
                },
            };
            game.ApplyBoosts();
            for (int action = 0; action < ActionsAGame && game.PlayOneAction(mostBoughtSpins: 5) is not null; action++)
            {
                game.TryTrick();
                StackCheck.Run(game.Logic);
                show(game.Describe());
            }
        }
    }
}
