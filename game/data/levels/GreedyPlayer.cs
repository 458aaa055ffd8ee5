using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Data;

/// <summary>
/// Plays as somebody who looks at the board for a second: the biggest match first, and what the goal asks for counts
/// threefold. Buys a spin when the score has it left over. The measure of a level, beside play by chance.
/// </summary>
public static class GreedyPlayer
{
    private const int Wanted = 2;

    /// <summary>A power-up clears about as much as a big match.</summary>
    public const int Powerup = 5;

    /// <summary>More than this isn't spent on one level.</summary>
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

    /// <summary>The choice when nothing can be shot: a spin while there is one, or while the score has it left over.</summary>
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
