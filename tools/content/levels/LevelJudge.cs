using System.Linq;
using Lumbrel.Content.Play;
using Lumbrel.Data;

namespace Lumbrel.Content.Levels;

/// <summary>Finds levels that don't play like good ones. They can still be played.</summary>
internal static class LevelJudge
{
    /// <summary>A match takes 300 seconds. A player who wins early doesn't have to wait, but has seen little.</summary>
    private const int LatestSeconds = 276;

    private const int SmallestOpening = 5;

    /// <summary>
    /// The minimum percentage of games with a spin left at the end. Some games may end for lack of spins, but hardly more than
    /// may be lost at all.
    /// </summary>
    private const int LeastWithSpinsLeft = 4;

    private const int LongestHunt = 8;

    /// <summary>The minimum percentage won by a newcomer: nobody should have to understand a level before winning it for the first time.</summary>
    private const int LeastWonByNewcomer = 10;

    /// <summary>The maximum percentage won without aiming. In simple levels it doesn't matter.</summary>
    private const int MostWonWithoutAiming = 39;

    /// <summary>The minimum percentage won by a slow player in the set for beginners.</summary>
    private const int LeastWonBySlow = 85;

    /// <summary>The minimum percentage of a game for which the level's idea lasts.</summary>
    private const int ShortestIdea = 67;

    private static readonly Band[] _bands =
    [
        new(nameof(LuGameConfig.SimpleLevelKeys), "simple", 90, 88, 100, 140),
        new(nameof(LuGameConfig.ModerateLevelKeys), "moderate", 75, 65, 87, 180),
        new(nameof(LuGameConfig.ComplexLevelKeys), "complex", 60, 48, 72, 180),
    ];

    /// <summary>Returns the faults of one level, each with the word at its place in the level's file.</summary>
    public static List<(string Word, string Message)> Find(LevelTrial trial)
    {
        var faults = new List<(string Word, string Message)>();
        if (trial.Unfinished is { } game)
            faults.Add((game.Goal, game.Describe()));

        // Levels without a target are for experiments. They only have to end.
        if (trial.Aim == 0)
            return faults;
        if (Array.Find(_bands, band => band.Aim == trial.Aim) is not { } band)
        {
            Fault(nameof(LuConfigLevel.TargetWinRate), $"is {trial.Aim}, expected {string.Join(" or ", _bands.Select(band => $"{band.Aim} ({band.Set})"))}");
            return faults;
        }
        foreach (var (won, games) in new[] { (trial.Plain.Won, "its games"), (trial.OthersWon, $"{LevelTrial.OtherGames} other games") })
            if (won < band.LeastWon || won > band.MostWon)
                Fault(nameof(LuConfigLevel.TargetWinRate), $"plain play wins {won} % of {games}, expected {band.LeastWon} to {band.MostWon} in a {band.Set} level");
        if (trial.Newcomer.Won < LeastWonByNewcomer)
            Fault(nameof(LuConfigLevel.EventTable), $"a newcomer wins {trial.Newcomer.Won} % of the games, expected {LeastWonByNewcomer}; ask for a colour beside the level's own pieces, and for fewer of them");
        if (trial.WonWithoutAiming > MostWonWithoutAiming && band != _bands[0])
            Fault(nameof(LuConfigLevel.EventTable), $"shots without a thought win {trial.WonWithoutAiming} % of the games, expected {MostWonWithoutAiming} at most; ask for something that has to be aimed at");
        if (trial.Seconds < band.EarliestSeconds || trial.Seconds > LatestSeconds)
            Fault(nameof(LuConfigLevel.EventTable), $"half of the games are over after {Clock(trial.Seconds)}, expected {Clock(band.EarliestSeconds)} to {Clock(LatestSeconds)}");
        if (trial.WithoutSpins > 110 - trial.Aim || trial.WithSpinsLeft < LeastWithSpinsLeft)
            Fault(nameof(LuConfigLevel.InitialSpins), $"too few: {trial.WithoutSpins} % of the games end for lack of one, {trial.WithSpinsLeft} % have one left");
        if (trial.Opening < SmallestOpening)
            Fault(nameof(LuConfigLevel.PatternTable), $"the first spin offers {trial.Opening} pieces at once, expected {SmallestOpening}; lay some gems of one colour together");
        if (trial.IdeaLasts < ShortestIdea)
            Fault(nameof(LuConfigLevel.EventTable), $"the level's own pieces are done after {trial.IdeaLasts} % of a game, expected two thirds; ask for colours beside them and not after them");
        foreach (var hunt in trial.Hunts.Where(hunt => hunt.Shots > LongestHunt))
            Fault(hunt.Goal, $"the last two pieces ({hunt.Piece}) take {hunt.Shots} shots, expected {LongestHunt} at most; lay out more than it asks for");
        foreach (var trap in trial.Traps)
            Fault(nameof(LuConfigLevel.PatternTable), $"a piece that must get to the bottom stands {trap.Shots} shots in column {trap.Column}, row {trap.Row}; open the way below it");
        return faults;

        void Fault(string word, FormattableString message) => faults.Add((word, FormattableString.Invariant(message)));
    }

    /// <summary>Finds faults of the level sets. The word is the name of the list in the main configuration.</summary>
    public static List<(string Word, string Message)> FindInSets(IReadOnlyCollection<LevelTrial> trials)
    {
        var faults = new List<(string Word, string Message)>();
        double slowBefore = 100;
        foreach (var band in _bands)
        {
            LevelTrial[] set = [.. trials.Where(trial => trial.Aim == band.Aim)];
            if (set.Length == 0)
                continue;
            double slow = set.Average(trial => trial.Slow.Won);
            if (band == _bands[0] && slow < LeastWonBySlow)
                Fault(band, $"a slow player wins {slow:0} % of the {band.Set} levels, expected {LeastWonBySlow}");
            if (band == _bands[0] && set.Average(trial => trial.ShortGames) < 50)
                Fault(band, $"{set.Average(trial => trial.ShortGames):0} % of the {band.Set} games are over before 3:00, expected half of them");
            if (slow >= slowBefore)
                Fault(band, $"a slow player wins {slow:0} % of the {band.Set} levels, no less than of the easier ones");
            double givenUp = Math.Max(set.Average(trial => trial.Plain.BeatenByGivingUp), set.Average(trial => trial.Slow.BeatenByGivingUp));
            if (givenUp >= 1)
                Fault(band, $"{givenUp:0.0} % of the {band.Set} games score less than one that is given up at once, expected fewer than 1 %");
            slowBefore = slow;
        }
        return faults;

        void Fault(Band band, FormattableString message) => faults.Add((band.List, FormattableString.Invariant(message)));
    }

    /// <summary>Returns one line for each set.</summary>
    public static IEnumerable<string> Summarize(IReadOnlyCollection<LevelTrial> trials) =>
        from band in _bands
        let set = trials.Where(trial => trial.Aim == band.Aim).ToArray()
        where set.Length > 0
        select FormattableString.Invariant($"{set.Length} {band.Set} levels: won {set.Average(trial => trial.Plain.Won):0.0} %, slow {set.Average(trial => trial.Slow.Won):0.0} %, newcomer {set.Average(trial => trial.Newcomer.Won):0.0} % · over before 3:00 {set.Average(trial => trial.ShortGames):0} % · giving up beats {set.Average(trial => trial.Plain.BeatenByGivingUp):0.0} % and {set.Average(trial => trial.Slow.BeatenByGivingUp):0.0} %");

    public static string Clock(int seconds) => FormattableString.Invariant($"{seconds / 60}:{seconds % 60:00}");

    private sealed record Band(string List, string Set, int Aim, int LeastWon, int MostWon, int EarliestSeconds);
}
