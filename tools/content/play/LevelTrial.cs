using System.Linq;
using Lumbrel.Data;
using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Content.Play;

/// <summary>The results of playing a level. The seeds are always the same, and so are the results.</summary>
internal sealed record LevelTrial
{
    public const int Games = 100;

    /// <summary>A hundred games can flatter a level, so plain play has to win about as many of these, too.</summary>
    public const int OtherGames = 300;

    /// <summary>Random play finds goals that can't be reached, for which a few games are enough.</summary>
    private const int GamesByChance = 8;

    private const double SecondsOfMatch = 300;

    /// <summary>
    /// The duration of an action in seconds. The window shows one in about a second: 0.6 for a spin, up to 1.3 where frogs hop.
    /// Then a quick player looks for another 0.6 seconds, a slow one for 2.2.
    /// </summary>
    private const double PlainPace = 2.4, SlowPace = 3.2;

    /// <summary>If a piece waits above a hole for this many shots on average, it waits for a match that hardly ever comes.</summary>
    private const double LongRest = 15;

    /// <summary>The minimum number of pieces in a square over all games for a reliable result.</summary>
    private const int FewestRests = 5;

    public required string Title { get; init; }

    /// <summary>The level's target, or 0 for a level for experiments.</summary>
    public required int Aim { get; init; }

    /// <summary>Takes the biggest match and prefers pieces for the goal, at two speeds.</summary>
    public required Player Plain { get; init; }
    public required Player Slow { get; init; }

    /// <summary>Slow and without regard to the goal.</summary>
    public required Player Newcomer { get; init; }

    /// <summary>The percentage of the other games won by the plain player.</summary>
    public required int OthersWon { get; init; }

    /// <summary>The percentage won without a thought: by random shots or by always taking the first one from the left, whichever wins more.</summary>
    public required int WonWithoutAiming { get; init; }

    /// <summary>The time by which half of the plain games are over.</summary>
    public required int Seconds { get; init; }
    public required int Actions { get; init; }

    /// <summary>The percentage of plain games that are over before 3:00.</summary>
    public required int ShortGames { get; init; }

    /// <summary>
    /// In percent of the plain games: the score wasn't sufficient or worth it for another spin; a spin was left; one was bought.
    /// </summary>
    public required int WithoutSpins { get; init; }
    public required int WithSpinsLeft { get; init; }
    public required int WithBoughtSpins { get; init; }

    /// <summary>The number of pieces that the first spin can match.</summary>
    public required int Opening { get; init; }

    /// <summary>The average score of a spin, including the free spins that follow from it.</summary>
    public required int ScoreOfSpin { get; init; }
    public required int Score { get; init; }

    /// <summary>
    /// The time at which the last goal that isn't about gems is completed, in percent of a won game. Null if all goals are about
    /// gems.
    /// </summary>
    public required int? IdeaLasts { get; init; }

    public required Hunt[] Hunts { get; init; }

    public required Trap[] Traps { get; init; }

    public required Standstill? Unfinished { get; init; }

    public static LevelTrial Play(LuConfigLevel level)
    {
        var plain = new WatchedGame[Games];
        var newcomers = new WatchedGame[Games];
        var byChance = new Standstill?[GamesByChance];
        int[] openings = new int[Games];
        Parallel.For(0, GamesByChance + Games, i =>
        {
            // The long games come first.
            if (i < GamesByChance)
            {
                byChance[i] = Standstill.Find(level, i);
                return;
            }
            int seed = i - GamesByChance;
            plain[seed] = PlayPlainly(level, seed, out openings[seed]);
            newcomers[seed] = new WatchedGame(level, seed, new NewcomerPlayer(new Random(seed)).Choose);
            newcomers[seed].Play(ActionsAt(SlowPace));
        });

        int actions = Median(plain.Select(game => game.Actions));
        return new LevelTrial
        {
            Title = level.LevelName.EnglishText ?? "",
            Aim = level.TargetWinRate,
            Plain = Player.Of(plain, PlainPace),
            Slow = Player.Of(plain, SlowPace),
            Newcomer = Player.Of(newcomers, SlowPace),
            OthersWon = FindShareWon(level, Games, OtherGames, static _ => GreedyPlayer.Choose),
            WonWithoutAiming = Math.Max(
                FindShareWon(level, 0, Games, static random => (logic, moves, _) => moves.Count == 0 ? GreedyPlayer.Spin(logic) : random.Next(moves.Count)),
                FindShareWon(level, 0, Games, static _ => static (logic, moves, _) => moves.Count == 0 ? GreedyPlayer.Spin(logic) : 0)),
            Actions = actions,
            Seconds = (int)(actions * PlainPace),
            ShortGames = plain.Count(game => game.Actions * PlainPace < 180),
            WithoutSpins = plain.Count(game => !game.IsWon && game.Actions < ActionsAt(PlainPace)),
            WithSpinsLeft = plain.Count(game => game.IsWon && game.Logic.SpinsRemaining > 0),
            WithBoughtSpins = plain.Count(game => game.Logic.SpinsBought > 0),
            Opening = Median(openings),
            Score = Median(plain.Select(game => game.Logic.Board.Score)),
            ScoreOfSpin = plain.Sum(game => game.Logic.Board.Score) / Math.Max(1, plain.Sum(game => game.Logic.SpinsMade)),
            IdeaLasts = FindShareOfIdea(plain),
            Hunts = [.. FindHunts(plain)],
            Traps = [.. FindTraps(plain)],
            Unfinished = Array.Find(byChance, game => game is not null),
        };
    }

    private static int ActionsAt(double pace) => (int)(SecondsOfMatch / pace);

    private static int FindShareWon(LuConfigLevel level, int firstSeed, int games, Func<Random, SimulatedGame.Chooser> player)
    {
        int won = 0;
        Parallel.For(firstSeed, firstSeed + games, seed =>
        {
            var random = new Random(seed);
            if (new SimulatedGame(level, random, player(random)) { CombinesPowerups = false }.Play(ActionsAt(PlainPace)))
                Interlocked.Increment(ref won);
        });
        return (int)Math.Round(100.0 * won / games);
    }

    private static WatchedGame PlayPlainly(LuConfigLevel level, int seed, out int opening)
    {
        var game = new WatchedGame(level, seed, GreedyPlayer.Choose);
        // Power-ups are fired first and may even win the game.
        while (!game.Logic.HasPerformedOneSpin && game.PlayOne())
        {
        }
        opening = 0;
        foreach (var move in game.Logic.GetLegalMoves(includeBursts: false))
            opening = Math.Max(opening, game.Logic.GeneratePotentialMatch(move, null, bypassCache: false).Count);
        game.Play(ActionsAt(PlainPace));
        return game;
    }

    private static int? FindShareOfIdea(WatchedGame[] games)
    {
        double[] shares = [.. games.Where(game => game.IsWon && game.Quests.Exists(quest => !quest.IsAboutGems))
            .Select(game => game.Quests.Where(quest => !quest.IsAboutGems).Max(quest => quest.MetAt!.Value) / (double)game.Actions)];
        return shares.Length == 0 ? null : (int)Math.Round(100 * shares.Average());
    }

    /// <summary>
    /// Unfinished hunts count, too: the shots of all games are divided by the number of games in which the last piece was found.
    /// </summary>
    private static IEnumerable<Hunt> FindHunts(WatchedGame[] games) =>
        from quest in games.SelectMany(game => game.Quests)
        where !quest.IsAboutGems && quest.HuntedFor is not null
        group quest by (quest.Goal, quest.Piece) into hunts
        select new Hunt(hunts.Key.Goal, hunts.Key.Piece, Math.Round(hunts.Sum(quest => quest.HuntedFor!.Value) / (double)Math.Max(1, hunts.Count(quest => quest.MetAt is not null)), 1));

    private static IEnumerable<Trap> FindTraps(WatchedGame[] games) =>
        from rest in games.SelectMany(game => game.Rests.Select(rest => (rest.Square, rest.Shots, game.Logic.Board)))
        where IsHole(rest.Board, rest.Square + ZoPointInt2d.Down)
        group rest.Shots by (rest.Square.X, rest.Square.Y) into rests
        where rests.Count() >= FewestRests && rests.Average() >= LongRest
        orderby rests.Key
        select new Trap(rests.Key.X + 1, rests.Key.Y + 1, Math.Round(rests.Average(), 1));

    private static bool IsHole(LuBoard board, ZoPointInt2d square) => LuBoard.MissingSquareFilter.Matches(board.GetGemAt(square.X, square.Y, 0));

    private static int Median(IEnumerable<int> values) => values.Order().ElementAt(Games / 2);

    /// <param name="Won">In percent.</param>
    /// <param name="BeatenByGivingUp">The percentage of games with a lower score than a match that is given up at once.</param>
    internal sealed record Player(int Won, int BeatenByGivingUp)
    {
        public static Player Of(WatchedGame[] games, double pace)
        {
            int givenUp = (int)SecondsOfMatch * LuGameConfig.Instance.ScoringTable.BonusPerSecond;
            return new Player(
                games.Count(game => game.IsWon && game.Actions <= ActionsAt(pace)),
                games.Count(game => game.GetFinalScore(pace, SecondsOfMatch) < givenUp));
        }
    }

    /// <summary>The number of shots for a goal's last two pieces.</summary>
    internal sealed record Hunt(string Goal, string Piece, double Shots);

    /// <summary>A square above a hole in which a piece on its way to the bottom waits very long. Column and row count from 1.</summary>
    internal sealed record Trap(int Column, int Row, double Shots);
}
