namespace Lumbrel.Data;

/// <summary>
/// Plays one level many times by chance on background threads, and keeps for each game whether it was won, how many spins
/// were left and how many actions it took: the measure by which levels are tuned.
/// </summary>
public sealed class LuLevelSimulator
{
    public const int TotalRuns = 50;

    /// <summary>A game that no chance finishes ends here as not won.</summary>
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

    /// <summary>With a seeded generator and a single worker the games are the same each time.</summary>
    public LuLevelSimulator(LuConfigLevel levelToSimulate, Random masterRandomState, int? workers = null)
    {
        _levelTemplate = levelToSimulate;
        _masterRandomState = masterRandomState;

        // Shared singletons are made here, not by whichever worker comes first.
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

    /// <summary>For a caller that polls: looks at every 200th call, and answers once all games are finished.</summary>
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
        var game = new SimulatedGame(_levelTemplate, randomState);
        bool isWon = game.Play(MostActions);
        lock (_lock)
        {
            _movesTaken[_runsCompleted] = game.Actions;
            _spinsLeft[_runsCompleted] = game.SpinsRemaining;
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

    /// <summary>One entry a game, in the order in which the games finished.</summary>
    public sealed record Results(IReadOnlyList<bool> Successes, IReadOnlyList<int> SpinsLeft, IReadOnlyList<int> MovesTaken);
}
