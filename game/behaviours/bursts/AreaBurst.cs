using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>A blast that grows over a square area. Blocking pieces only shield the squares behind them.</summary>
public abstract class AreaBurst(int reach) : Burst
{
    private const float SecondsPerSquare = 0.01f;

    protected override void Fire(ZoPointInt3d center, LuBoard board, LuMoveResults burst)
    {
        var points = new List<LuGameLogic.BurstPoint>();

        // Sorted by distance, since the blast arrives in this order.
        for (int distanceSquared = 1; distanceSquared <= 2 * reach * reach; distanceSquared++)
        {
            for (int dx = -reach; dx <= reach; dx++)
            {
                for (int dy = -reach; dy <= reach; dy++)
                {
                    var square = new ZoPointInt3d(center.X + dx, center.Y + dy, 0);
                    if (dx * dx + dy * dy == distanceSquared && board.IsPointOnBoard(square))
                        points.Add(new LuGameLogic.BurstPoint(square, MathF.Sqrt(distanceSquared) * SecondsPerSquare, burst));
                }
            }
        }
        board.AddBurstDirection(new LuBoard.BurstDirection(points) { BlockWithJustOneHit = false });
    }
}
