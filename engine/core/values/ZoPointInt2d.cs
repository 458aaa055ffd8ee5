using System.Globalization;

namespace Zorlane.Engine.Core;

/// <summary>A square of the board. y grows downwards.</summary>
public readonly record struct ZoPointInt2d(int X, int Y)
{
    public static readonly ZoPointInt2d Min = new(int.MinValue, int.MinValue);
    public static readonly ZoPointInt2d Max = new(int.MaxValue, int.MaxValue);
    public static readonly ZoPointInt2d Right = new(1, 0);
    public static readonly ZoPointInt2d Left = new(-1, 0);
    public static readonly ZoPointInt2d Up = new(0, -1);
    public static readonly ZoPointInt2d Down = new(0, 1);
    public static readonly ZoPointInt2d Zero = new(0, 0);

    public static ZoPointInt2d operator +(ZoPointInt2d a, ZoPointInt2d b) => new(a.X + b.X, a.Y + b.Y);

    public static ZoPointInt2d operator -(ZoPointInt2d a, ZoPointInt2d b) => new(a.X - b.X, a.Y - b.Y);

    // Hashes affect the order in which some collections are enumerated, and with it the course of a game.
    public override int GetHashCode() => X ^ Y;

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"({X},{Y})");
}
