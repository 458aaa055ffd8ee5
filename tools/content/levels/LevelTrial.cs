using System.Linq;
using Lumbrel.Data;

namespace Lumbrel.Content.Levels;

/// <summary>How a level plays. The seeds are the same each time, and so are the answers.</summary>
internal sealed class LevelTrial
{
    private const int PlainGames = 24;

    /// <summary>Play by chance finds what can't be reached; a few games are enough for that.</summary>
    private const int GamesByChance = 8;

    /// <summary>Nobody sits so long over one level, or spins so often for nothing.</summary>
    private const int MostActionsByChance = 1000, MostUselessSpins = 12;

    /// <summary>
    /// What an action takes. The window shows one in about a second: 0.6 for a spin, up to 1.3 where frogs hop. A quick player
    /// then looks for another 0.6 seconds, a slow one for 2.2. The clock gives 300 seconds.
    /// </summary>
    private const double SecondsAnAction = 2.4;
    private const int MostActions = (int)(300 / SecondsAnAction);

    private readonly int[] _openings = new int[PlainGames];
    private readonly SimulatedGame[] _plain = new SimulatedGame[PlainGames];
    private readonly SimulatedGame[] _byChance = new SimulatedGame[GamesByChance];

    public LevelTrial(LuConfigLevel level) => Parallel.For(0, PlainGames + GamesByChance, i =>
    {
        // The long ones first.
        if (i < GamesByChance)
            PlayByChance(level, i);
        else
            PlayPlainly(level, i - GamesByChance);
    });

    /// <summary>In percent.</summary>
    public int Won => 100 * _plain.Count(game => game.Logic.IsWon()) / PlainGames;

    /// <summary>In percent: the score couldn't or wouldn't pay for another spin.</summary>
    public int WithoutSpins => 100 * _plain.Count(game => !game.Logic.IsWon() && game.Actions < MostActions) / PlainGames;

    /// <summary>In percent.</summary>
    public int WithSpinsLeft => 100 * _plain.Count(game => game.Logic.IsWon() && game.SpinsRemaining > 0) / PlainGames;

    /// <summary>In percent.</summary>
    public int WithBoughtSpins => 100 * _plain.Count(game => game.Logic.SpinsBought > 0) / PlainGames;

    /// <summary>How many pieces the first spin offers at once.</summary>
    public int Opening => Median(_openings);

    public int Actions => Median(_plain.Select(game => game.Actions));
    public int Seconds => (int)(Actions * SecondsAnAction);
    public int Score => Median(_plain.Select(game => game.Logic.Board.Score));

    /// <summary>What a spin brings, with the free ones that follow from it.</summary>
    public int ScoreOfSpin => _plain.Sum(game => game.Logic.Board.Score) / Math.Max(1, _plain.Sum(game => game.Logic.SpinsMade));

    /// <summary>A game that chance didn't finish: something can't be reached, or isn't there.</summary>
    public SimulatedGame? Unfinished => _byChance.FirstOrDefault(game => !game.Logic.IsWon());

    public override string ToString() => FormattableString.Invariant(
        $"first match {Opening,2} · won {Won,3} % after {Actions,3} actions ({Seconds / 60}:{Seconds % 60:00}) · out of spins {WithoutSpins,2} %, bought {WithBoughtSpins,2} %, left {WithSpinsLeft,2} % · score {Score,5}, a spin brings {ScoreOfSpin,5}");

    private void PlayByChance(LuConfigLevel level, int seed)
    {
        var random = new Random(seed);
        int uselessSpins = 0;
        _byChance[seed] = new SimulatedGame(level, random, (_, moves, canSpin) =>
        {
            uselessSpins = moves.Count > 0 ? 0 : uselessSpins + 1;
            return uselessSpins > MostUselessSpins ? -1 : random.Next(moves.Count + (canSpin ? 1 : 0));
        });
        _byChance[seed].Play(MostActionsByChance);
    }

    private void PlayPlainly(LuConfigLevel level, int seed)
    {
        var game = _plain[seed] = new SimulatedGame(level, new Random(seed), GreedyPlayer.Choose) { CombinesPowerups = false };
        // What lies ready to be fired goes first, and may even win the game.
        for (int actions = 1; !game.Logic.HasPerformedOneSpin && actions <= MostActions; actions++)
            game.Play(actions);
        foreach (var move in game.Logic.GetLegalMoves(includeBursts: false))
            _openings[seed] = Math.Max(_openings[seed], game.Logic.GeneratePotentialMatch(move, null, bypassCache: false).Count);
        game.Play(MostActions);
    }

    private static int Median(IEnumerable<int> values) => values.Order().ElementAt(PlainGames / 2);
}
