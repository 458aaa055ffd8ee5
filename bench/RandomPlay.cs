using System.Collections.Concurrent;
using System.Diagnostics;
using System.Linq;
using Lumbrel.Data;
using Lumbrel.Tests;
using Zorlane.Host.Headless;

namespace Lumbrel.Bench;

/// <summary>
/// Plays odd levels at random, on all cores, and tells which seeds break a rule or never end:
/// <c>dotnet run -c Release --project bench -- play [games] [first seed]</c>.
/// </summary>
internal static class RandomPlay
{
    private const int ActionsAGame = 60;
    private const int StackSize = 16 << 20;

    private static readonly TimeSpan _longestGame = TimeSpan.FromMinutes(5);

    public static int Run(int games, int firstSeed)
    {
        using var host = new HeadlessHost(Path.Combine(AppContext.BaseDirectory, "package"));
        _ = LuGameConfig.Instance;

        var faults = new ConcurrentDictionary<string, ConcurrentQueue<int>>();
        var players = new Player[Environment.ProcessorCount];
        int next = firstSeed - 1;
        for (int i = 0; i < players.Length; i++)
        {
            var player = players[i] = new Player();
            player.Thread = new Thread(() => player.Play(() => Interlocked.Increment(ref next), firstSeed + games, faults), StackSize) { IsBackground = true };
            player.Thread.Start();
        }
        int tenths = 0;
        while (Array.Exists(players, static player => player.Thread.IsAlive))
        {
            for (; tenths < 9 && next - firstSeed >= games / 10 * (tenths + 1); tenths++)
                Console.WriteLine($"{tenths + 1}0 % played, {faults.Count} kinds of faults.");
            if (Array.Find(players, static player => player.IsStuck) is { } stuck)
            {
                Console.WriteLine($"Seed {stuck.Seed} doesn't end.");
                return 1;
            }
            Thread.Sleep(100);
        }
        foreach (var (fault, seeds) in faults)
            Console.WriteLine($"{seeds.Count} games, seeds {string.Join(", ", seeds.Take(5))}: {fault}");
        Console.WriteLine($"{games} games played, {faults.Values.Sum(static seeds => seeds.Count)} with faults.");
        return faults.IsEmpty ? 0 : 1;
    }

    private sealed class Player
    {
        private long _start;

        public Thread Thread { get; set; } = null!;

        public int Seed { get; private set; }

        public bool IsStuck => Thread.IsAlive && Stopwatch.GetElapsedTime(Volatile.Read(ref _start)) > _longestGame;

        public void Play(Func<int> takeSeed, int end, ConcurrentDictionary<string, ConcurrentQueue<int>> faults)
        {
            for (Seed = takeSeed(); Seed < end; Seed = takeSeed())
            {
                Volatile.Write(ref _start, Stopwatch.GetTimestamp());
                try
                {
                    var game = new PlayedGame(OddLevel.Make(Seed), Seed);
                    game.ApplyBoosts();
                    for (int action = 0; action < ActionsAGame && game.PlayOneAction(mostBoughtSpins: 5) is not null; action++)
                        game.TryTrick();
                }
                catch (Exception exception)
                {
                    string fault = string.Join('\n', exception.ToString().Split('\n').Take(4));
                    faults.GetOrAdd(fault, static _ => []).Enqueue(Seed);
                }
            }
        }
    }
}
