using System.Globalization;
using System.Linq;
using System.Text;
using Lumbrel.Data;
using Lumbrel.Rules;

namespace Lumbrel.Content.Play;

/// <summary>A game that random play couldn't finish, because something can't be reached or is missing.</summary>
internal sealed record Standstill(string Goal, int Actions, string Board)
{
    /// <summary>No player spends so many actions on one level, or spins so often without effect.</summary>
    private const int MostActions = 1000, MostUselessSpins = 12;

    /// <summary>Plays one game at random. Returns null if it is won in the end.</summary>
    public static Standstill? Find(LuConfigLevel level, int seed)
    {
        var random = new Random(seed);
        int uselessSpins = 0;
        var game = new SimulatedGame(level, random, (_, moves, canSpin) =>
        {
            uselessSpins = moves.Count > 0 ? 0 : uselessSpins + 1;
            return uselessSpins > MostUselessSpins ? -1 : random.Next(moves.Count + (canSpin ? 1 : 0));
        });
        return game.Play(MostActions) ? null : new Standstill(game.Logic.GoalEventName, game.Actions, Draw(game.Logic));
    }

    public string Describe() => FormattableString.Invariant($"can't always be met. One game stood still after {Actions} actions:\n{Board}");

    /// <summary>Describes all pieces of the board, square by square, and the progress of the goal.</summary>
    private static string Draw(LuGameLogic logic)
    {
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
