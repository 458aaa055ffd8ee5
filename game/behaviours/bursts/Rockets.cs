using Lumbrel.Rules;
using Zorlane.Engine.Core;
using ProjectileType = Lumbrel.Rules.LuBoard.BurstDirection.ProjectileType;

namespace Lumbrel.Behaviours;

/// <summary>
/// The rockets of one burst. Each is listed in the burst's destroyed record, even one that starts at the edge and hits nothing,
/// so that the player sees it fly and its hits can be told apart.
/// </summary>
public readonly struct Rockets
{
    private const float SecondsPerSquare = 0.05f;

    private readonly ZoPointInt3d _center;
    private readonly LuBoard _board;
    private readonly LuMoveResults _burst;

    internal Rockets(ZoPointInt3d center, LuBoard board, LuMoveResults burst)
    {
        _center = center;
        _board = board;
        _burst = burst;
        if (burst is LuMoveResultsGemPieceDestroyed record)
        {
            record.BurstDirections = [];
            record.BurstIDs = [];
            record.BurstOriginOffsets = [];
        }
    }

    /// <summary>Launches a rocket to the left and one to the right, in the burst's row or a row beside it.</summary>
    public void LaunchAlongRow(int rowOffset = 0)
    {
        var origin = new ZoPointInt3d(0, rowOffset, 0);
        Launch(ProjectileType.RocketLeft, ZoPointInt3d.Left, origin, firstDistance: 1);
        Launch(ProjectileType.RocketRight, ZoPointInt3d.Right, origin, firstDistance: 1);
    }

    /// <summary>Launches a rocket up and one down, in the burst's column or a column beside it.</summary>
    public void LaunchAlongColumn(int columnOffset = 0, int firstDistance = 1)
    {
        var origin = new ZoPointInt3d(columnOffset, 0, 0);
        Launch(ProjectileType.RocketUp, ZoPointInt3d.Up, origin, firstDistance);
        Launch(ProjectileType.RocketDown, ZoPointInt3d.Down, origin, firstDistance);
    }

    /// <summary>Hits the square beside the burst from which a neighbouring pair of rockets starts.</summary>
    public void HitOrigin(int columnOffset, int rowOffset)
    {
        var square = _center + new ZoPointInt3d(columnOffset, rowOffset, 0);
        var points = new List<LuGameLogic.BurstPoint>();
        if (_board.IsPointOnBoard(square))
            points.Add(new LuGameLogic.BurstPoint(square, SecondsPerSquare, _burst));
        _board.AddBurstDirection(new LuBoard.BurstDirection(points));
    }

    private void Launch(ProjectileType type, ZoPointInt3d step, ZoPointInt3d origin, int firstDistance)
    {
        var points = new List<LuGameLogic.BurstPoint>();
        for (int distance = firstDistance; ; distance++)
        {
            var square = new ZoPointInt3d(_center.X + origin.X + step.X * distance, _center.Y + origin.Y + step.Y * distance, 0);
            if (!_board.IsPointOnBoard(square))
                break;
            points.Add(new LuGameLogic.BurstPoint(square, distance * SecondsPerSquare, _burst));
        }

        int id = _board.AddBurstDirection(new LuBoard.BurstDirection(points) { Direction = type });
        if (_burst is LuMoveResultsGemPieceDestroyed record)
        {
            record.BurstDirections!.Add(type);
            record.BurstIDs!.Add(id);
            record.BurstOriginOffsets!.Add(origin);
        }
    }
}
