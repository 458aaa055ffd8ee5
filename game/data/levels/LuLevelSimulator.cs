using Zorlane.Engine.Core;

namespace Lumbrel.Data;

/// <summary>
/// Plays one level many times at random on background threads. For each game it records whether it was won, the remaining spins
/// and the number of actions. Used to tune levels.
/// </summary>
public sealed class LuLevelSimulator
{
    public const int TotalRuns = 50;

    /// <summary>Games that never end are stopped here and count as lost.</summary>
    public const int MostActions = 2000;

    private readonly LuConfigLevel _levelTemplate;
    private readonly Lock _lock = new();
    private readonly Random _masterRandomState;
    private readonly bool[] _successes = new bool[TotalRuns];
    private readonly int[] _spinsLeft = new int[TotalRuns];
    private readonly int[] _movesTaken = new int[TotalRuns];
    private readonly List<Thread> _workers = [];
    private int _runsRemaining = TotalRuns;
    private int _runsCompleted;
    private int _checkIndex;

    public LuLevelSimulator(LuConfigLevel levelToSimulate) : this(levelToSimulate, new Random())
    {
    }

    /// <summary>With a seeded generator and a single worker the games are always the same.</summary>
    public LuLevelSimulator(LuConfigLevel levelToSimulate, Random masterRandomState, int? workers = null)
    {
        _levelTemplate = levelToSimulate;
        _masterRandomState = masterRandomState;

        // Creates shared singletons here, so that the workers don't create them at the same time.
        _ = LuGameConfig.Instance;
        _ = LuDefinitionTableGems.Instance;
        int count = workers ?? Math.Max(1, Environment.ProcessorCount - 1);
        for (int i = 0; i < count; i++)
        {
            var worker = new Thread(SimulateUntilNoGamesRemain) { IsBackground = true, Name = "SimulatorWorker" + i };
            _workers.Add(worker);
            worker.Start();
        }
    }

    public static void Simulate(LuConfigLevel levelToSimulate) => _ = new LuLevelSimulator(levelToSimulate);

    /// <summary>Waits for all games.</summary>
    public Results WaitForResults()
    {
        foreach (var worker in _workers)
            worker.Join();
        return CheckSimulations() ?? Read();
    }

    /// <summary>For polling. Checks every 200th call and returns the results once all games are finished.</summary>
    public Results? CheckSimulations()
    {
        if (_checkIndex++ % 200 != 0)
            return null;
        lock (_lock)
            return _runsCompleted == TotalRuns ? Read() : null;
    }

    public void SimulateUntilNoGamesRemain()
    {
        int seed;
        lock (_masterRandomState)
            seed = _masterRandomState.Next();
        var randomState = new Random(seed);
        while (TakeGame())
            SimulateOneWholeGame(randomState);
    }

    public void SimulateOneWholeGame(Random randomState)
    {
        SimulatedGame? game = null;
        bool isWon = false;
        try
        {
            game = new SimulatedGame(_levelTemplate, randomState);
            isWon = game.Play(MostActions);
        }
        catch (Exception e)
        {
            // A level that can't be loaded. On this thread the exception would end the program.
            ZoDebug.LogException(e);
        }
        lock (_lock)
        {
            _movesTaken[_runsCompleted] = game?.Actions ?? 0;
            _spinsLeft[_runsCompleted] = game?.SpinsRemaining ?? 0;
            _successes[_runsCompleted] = isWon;
            _runsCompleted++;
        }
    }

    private bool TakeGame()
    {
        lock (_lock)
            return _runsRemaining-- > 0;
    }

    private Results Read() => new([.. _successes], [.. _spinsLeft], [.. _movesTaken]);

    /// <summary>One entry per game, in the order in which the games finished.</summary>
    public sealed record Results(IReadOnlyList<bool> Successes, IReadOnlyList<int> SpinsLeft, IReadOnlyList<int> MovesTaken);
}
