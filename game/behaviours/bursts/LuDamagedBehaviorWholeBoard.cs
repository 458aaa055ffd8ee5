/*
 * Queues one burst point for each square of the board except the centre, timed by its
 * straight-line distance so that nearer squares are hit first.
 */
using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>Two superwilds combined hit every other square of the board, in a growing circle.</summary>
public sealed class LuDamagedBehaviorWholeBoard : Burst
{
    private const float SecondsPerSquare = 0.1f;

    protected override void Fire(ZoPointInt3d center, LuBoard board, LuMoveResults burst)
    {
        for (int x = 0; x < board.Dimensions.X; x++)
        {
            for (int y = 0; y < board.Dimensions.Y; y++)
            {
                int dx = center.X - x;
                int dy = center.Y - y;
                if (dx == 0 && dy == 0)
                    continue;

                // A square 3 across and 4 down lies 5 squares away and is hit after 0.5 seconds.
                float time = (float)Math.Sqrt(dx * dx + dy * dy) * SecondsPerSquare;
                board.AddBurstDirection(new LuBoard.BurstDirection([new LuGameLogic.BurstPoint(new ZoPointInt3d(x, y, 0), time, burst)]));
            }
        }
    }
}
