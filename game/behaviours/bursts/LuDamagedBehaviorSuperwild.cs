/*
 * Uses up a hit superwild and queues a hit on each square that holds its colour. The colour is
 * settled before OnFullyMatched can change the piece or the board. The result of that call then
 * collects the blasts on the four adjacent squares and goes along with each queued flight; when it
 * is null, nothing is launched.
 */
using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>A superwild flies to every gem of its colour, and its own neighbours feel the blast.</summary>
public sealed class LuDamagedBehaviorSuperwild : ILuDamagedBehavior
{
    private const float FlightTime = 0.6f;
    private const float FlightTimeToOnlyTarget = 0.2f;
    private const float DelayWithoutTarget = 0.25f;

    public LuMoveResults? OnDamaged(LuGemGroup ownerGroup, ZoPointInt3d position, LuBoard board, LuGemPiece damagedPiece,
        ref ZoRandomGenerator randomSource)
    {
        var color = new SuperwildColor(damagedPiece, board);
        var burst = ownerGroup.OnFullyMatched(position, board, ref randomSource);
        if (burst is null)
            return null;

        int targetPieces = FlyToTargets(color, board, burst);
        foreach (var side in SuperwildBlast.Sides)
        {
            var neighbor = position + side;
            // A neighbour of the colour already has a flight queued, so the blast leaves it out.
            // An empty square gets past this test, but Reach returns null for it.
            if (!color.IsTarget(board.GetGemAt(neighbor)))
                burst.AddIfAny(SuperwildBlast.Reach(neighbor, board, damagedPiece, ref randomSource));
        }

        if (targetPieces == 0)
            burst.DeltaTime = DelayWithoutTarget;
        return burst;
    }

    private static int FlyToTargets(SuperwildColor color, LuBoard board, LuMoveResults burst)
    {
        int pieces = 0;
        var targets = new List<ZoPointInt3d>();
        for (int x = 0; x < board.Dimensions.X; x++)
        {
            for (int y = 0; y < board.Dimensions.Y; y++)
            {
                var group = board.GetGemAt(x, y, 0);
                if (!color.IsTarget(group))
                    continue;
                pieces += color.CountPieces(group!);
                targets.Add(new ZoPointInt3d(x, y, 0));
            }
        }

        // Pieces count here, not squares: a single square holding two pieces of the colour gives 2
        // and so 0.6 seconds. The total must be known before the first flight is queued.
        float time = pieces == 1 ? FlightTimeToOnlyTarget : FlightTime;
        foreach (var target in targets)
        {
            board.AddBurstDirection(new LuBoard.BurstDirection([new LuGameLogic.BurstPoint(target, time, burst)])
            {
                OnlyAffectSquaresWithGems = true,
            });
        }
        return pieces;
    }
}
