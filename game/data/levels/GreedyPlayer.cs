using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Data;

/// <summary>
/// Simulates a player who looks at the board for a second and takes the biggest match. Pieces for the goal count three times. The
/// player buys a spin if the score is high enough. Used to measure levels, in addition to random play.
/// </summary>
public static class GreedyPlayer
{
    private const int Wanted = 2;

    /// <summary>The value of a power-up, which clears about as much as a big match.</summary>
    public const int Powerup = 5;

    /// <summary>The maximum number of spins bought in one level.</summary>
    public const int MostBoughtSpins = 2;

    public static int Choose(LuGameLogic logic, List<ZoPointInt2d> moves, bool canSpin)
    {
        if (moves.Count == 0)
            return Spin(logic);

        var goal = logic.LevelDefinition.GetNamedEvent(logic.GoalEventName);
        bool isAboutTiles = goal?.GetNumberOfConditions() > 0 && goal.GetCondition(0) is LuEventConditionFillBoardWithGems;
        var targets = logic.Board.GenerateUnfilteredObstacles(goal, logic, targetGoalsOnly: true, forVerticalBurst: false,
            includeTiles: isAboutTiles, mustHaveTileAdjacent: true, skipDroppingObstacles: false);
        int best = 0, mostWorth = -1;
        for (int i = 0; i < moves.Count; i++)
        {
            int worth = Judge(moves[i], logic, targets);
            if (worth > mostWorth)
                (best, mostWorth) = (i, worth);
        }
        return best;
    }

    /// <summary>Chooses when nothing can be shot: a spin if there is one, or if the score can pay for it.</summary>
    public static int Spin(LuGameLogic logic) =>
        logic.SpinsRemaining > 0 || logic.SpinsBought < MostBoughtSpins && logic.CanAffordToPayForSpin() ? 0 : -1;

    private static int Judge(ZoPointInt2d move, LuGameLogic logic, List<ZoPointInt3d> targets)
    {
        if (logic.IsTappable(move))
            return Powerup + Wanted * CountHits(logic.Board.GetGemAt(move.X, move.Y, 0)!.GetTopmostPiece()!.GetAllTags(), move, targets);

        int worth = 0;
        foreach (var point in logic.GeneratePotentialMatch(move, null, bypassCache: false))
            worth += targets.Contains(new ZoPointInt3d(point.Position.X, point.Position.Y, 0)) ? 1 + Wanted : 1;
        return worth;
    }

    private static int CountHits(LuTagSet powerup, ZoPointInt2d from, List<ZoPointInt3d> targets)
    {
        int hits = 0;
        foreach (var target in targets)
        {
            if (powerup.Contains(Tag.HBurst) && target.Y == from.Y || powerup.Contains(Tag.VBurst) && target.X == from.X
                || powerup.Contains(Tag.ABurst) && Math.Abs(target.X - from.X) <= 1 && Math.Abs(target.Y - from.Y) <= 1)
            {
                hits++;
            }
        }
        return hits;
    }
}
