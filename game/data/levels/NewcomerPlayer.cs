using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Data;

/// <summary>
/// Simulates a player in a first match, who sees three random squares, takes the one with the biggest match and ignores the goal.
/// </summary>
public sealed class NewcomerPlayer(Random random)
{
    private const int SquaresSeen = 3;

    public int Choose(LuGameLogic logic, List<ZoPointInt2d> moves, bool canSpin)
    {
        if (moves.Count == 0)
            return GreedyPlayer.Spin(logic);

        int best = 0, mostWorth = -1;
        var seen = new HashSet<int>();
        while (seen.Count < Math.Min(SquaresSeen, moves.Count))
        {
            int i = random.Next(moves.Count);
            if (!seen.Add(i))
                continue;
            int worth = logic.IsTappable(moves[i]) ? GreedyPlayer.Powerup : logic.GeneratePotentialMatch(moves[i], null, bypassCache: false).Count;
            if (worth > mostWorth)
                (best, mostWorth) = (i, worth);
        }
        return best;
    }
}
