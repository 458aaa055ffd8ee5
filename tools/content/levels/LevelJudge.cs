using System.Globalization;
using System.Linq;
using System.Text;
using Lumbrel.Data;

namespace Lumbrel.Content.Levels;

/// <summary>Says where a level's trial leaves what a good level keeps to.</summary>
internal static class LevelJudge
{
    /// <summary>The goal falls in the last third of the clock's 300 seconds, give or take a little.</summary>
    private const int LeastSeconds = 180, MostSeconds = 276;

    /// <summary>How far the share of won games may be from what the level aims at, in percent.</summary>
    private const int Tolerance = 17;

    /// <summary>Games may end for lack of spins, but hardly more than may be lost at all; and some must have one left.</summary>
    private const int LeastWithSpinsLeft = 4;

    private const int SmallestOpening = 5;

    public static List<(string Word, string Message)> Find(LuConfigLevel level, LevelTrial trial)
    {
        var faults = new List<(string Word, string Message)>();
        if (trial.Unfinished is { } game)
            faults.Add((game.Logic.GoalEventName, $"can't always be met. One game stood still after {game.Actions} actions:\n{Draw(game)}"));

        // Levels without an aim are workbenches: they only have to end.
        int aim = level.TargetWinRate;
        if (aim == 0)
            return faults;
        if (Math.Abs(trial.Won - aim) > Tolerance)
            faults.Add((nameof(level.TargetWinRate), $"is {aim}, but plain play wins {trial.Won} % of its games ({trial})"));
        if (trial.Seconds is < LeastSeconds or > MostSeconds)
            faults.Add((nameof(level.EventTable), $"the goal is met too {(trial.Seconds < LeastSeconds ? "early" : "late")}: expected {LeastSeconds} to {MostSeconds} seconds ({trial})"));
        if (trial.WithoutSpins > 110 - aim || trial.WithSpinsLeft < LeastWithSpinsLeft)
            faults.Add((nameof(level.InitialSpins), $"too few ({trial})"));
        if (trial.Opening < SmallestOpening)
            faults.Add((nameof(level.PatternTable), $"the first spin offers nothing big; lay some gems of one colour together ({trial})"));
        return faults;
    }

    /// <summary>All pieces of the board, square by square, and how far the goal is.</summary>
    public static string Draw(SimulatedGame game)
    {
        var logic = game.Logic;
        var text = new StringBuilder();
        for (int y = 0; y < logic.Board.Dimensions.Y; y++)
        {
            for (int x = 0; x < logic.Board.Dimensions.X; x++)
            {
                var pieces = logic.Board.GetGemsInSquare(x, y).SelectMany(entry => entry.Gem.Pieces).Select(piece => piece.DebugIdentifier.Replace("Normal", "", StringComparison.Ordinal));
                text.Append(string.Join('+', pieces).PadRight(16)).Append(' ');
            }
            text.Append('\n');
        }
        var goal = logic.LevelDefinition.GetNamedEvent(logic.GoalEventName);
        for (int i = 0; i < goal?.GetNumberOfConditions(); i++)
        {
            var condition = goal.GetCondition(i);
            text.Append(CultureInfo.InvariantCulture, $"{condition.GetGemForCondition()?.GetTopmostPiece()?.DebugIdentifier}: {condition.GetProgress()} of {condition.GetRequiredProgress()}\n");
        }
        return text.ToString();
    }
}
