using System.Globalization;

namespace Zorlane.Engine.Core;

/// <summary>A square of one of the board's layers. y grows downwards.</summary>
public readonly record struct ZoPointInt3d(int X, int Y, int Z)
{
    public static readonly ZoPointInt3d Min = new(int.MinValue, int.MinValue, int.MinValue);
    public static readonly ZoPointInt3d Max = new(int.MaxValue, int.MaxValue, int.MaxValue);
    public static readonly ZoPointInt3d Right = new(1, 0, 0);
    public static readonly ZoPointInt3d Left = new(-1, 0, 0);
    public static readonly ZoPointInt3d Up = new(0, -1, 0);
    public static readonly ZoPointInt3d Down = new(0, 1, 0);

    public static ZoPointInt3d operator +(ZoPointInt3d a, ZoPointInt3d b) => new(a.X + b.X, a.Y + b.Y, a.Z + b.Z);

    public static ZoPointInt3d operator -(ZoPointInt3d a, ZoPointInt3d b) => new(a.X - b.X, a.Y - b.Y, a.Z - b.Z);

    // Hashes affect the order in which some collections are enumerated, and with it the course of a game.
    public override int GetHashCode() => X + 10 * Y + 100 * Z;

    public override string ToString() => string.Create(CultureInfo.InvariantCulture, $"({X},{Y},{Z})");
}
