/*
 * Stores two whole numbers that serve as a size or as a square's position, converts them to
 * runtime points, alone or as a list, and tests them against the limits of the main board.
 */
using Lumbrel.Rules;
using Zorlane.Engine.Config;
using Zorlane.Engine.Core;

namespace Lumbrel.Data;

/// <summary>A position or a size in whole squares.</summary>
public sealed class LuConfigPointInt2d : ZoDictionary
{
    public readonly ZoReadonlyInt X = new(0);
    public readonly ZoReadonlyInt Y = new(0);

    public LuConfigPointInt2d(ZoValidityChecks validityChecks) : base(validityChecks)
    {
    }

    public LuConfigPointInt2d(int x, int y, ZoValidityChecks validityChecks) : base(validityChecks)
    {
        // Replaces the 0 that both fields start with, so that a gem group begins as 1 by 1.
        X.SetDefault(x, applyNow: true);
        Y.SetDefault(y, applyNow: true);
    }

    /// <summary>
    /// Keeps the order and the number of points; an empty list gives an empty list.
    /// </summary>
    public static List<ZoPointInt2d> MakeRuntimeList(ZoList<LuConfigPointInt2d> points)
    {
        var result = new List<ZoPointInt2d>(points.Count);
        foreach (var point in points)
            result.Add(point.MakeRuntimeObject());
        return result;
    }

    public ZoPointInt2d MakeRuntimeObject() => new(X, Y);

    /// <summary>Whether the position is a square of the main board.</summary>
    public bool IsOnBoard() => X.Value is >= 0 and < LuGameLogic.BoardColumns && Y.Value is >= 0 and < LuGameLogic.BoardRows;
}
