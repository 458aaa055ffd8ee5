/*
 * Plays complete games by the rules alone on the level "Plain", and separately measures the copy
 * that a look-ahead takes of a new game. The seeds are fixed, so each invocation plays the same 20
 * games.
 */
using BenchmarkDotNet.Attributes;
using Lumbrel.Data;
using Lumbrel.Rules;
using Lumbrel.Tests;
using Zorlane.Host.Headless;

namespace Lumbrel.Bench;

/// <summary>Whole games with plain gems. Budgets: 50 µs per action with all its consequences, and 20 µs per look-ahead copy.</summary>
[MemoryDiagnoser]
[WarmupCount(20)]
public class RulesBenchmark
{
    private const int Games = 20;
    private const int ActionsAGame = 30;

    private HeadlessHost _host = null!;
    private LuConfigLevel _level = null!;
    private LuGameLogic _puzzle = null!;

    [GlobalSetup]
    public void Start()
    {
        _host = new HeadlessHost(Path.Combine(AppContext.BaseDirectory, "package"));
        _level = PlayedGame.Load("Plain");
        _puzzle = new PlayedGame(_level, seed: 1).Logic;
    }

    [GlobalCleanup]
    public void End() => _host.Dispose();

    /// <summary>
    /// One invocation plays 20 × 30 = 600 actions, and the reported time is divided by that.
    /// Creating the games is included, spread over 30 actions each.
    /// </summary>
    [Benchmark(OperationsPerInvoke = Games * ActionsAGame)]
    public void Action()
    {
        for (int seed = 0; seed < Games; seed++)
        {
            var game = new PlayedGame(_level, seed);
            for (int action = 0; action < ActionsAGame; action++)
            {
                // A game that ended early would do less work than the divisor assumes and make the
                // figure too low.
                if (game.PlayOneAction() is null)
                    throw new InvalidOperationException($"Game {seed} is over after {action} actions.");
            }
        }
    }

    [Benchmark]
    public LuGameLogic LookAheadCopy() => _puzzle.MakeCopyForAI();
}
