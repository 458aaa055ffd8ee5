using System.Numerics;

namespace Lumbrel.Content.Sounds;

/// <summary>Random numbers that are the same on every machine and in every version of .NET.</summary>
internal sealed class Dice(int seed)
{
    private ulong _state = (ulong)seed * 0x9E3779B97F4A7C15 + 0x632BE59BD9B4E019;

    /// <summary>From 0 up to, but not including, 1.</summary>
    public double Next()
    {
        _state += 0x9E3779B97F4A7C15;
        ulong z = (_state ^ (_state >> 30)) * 0xBF58476D1CE4E5B9;
        z = (z ^ (z >> 27)) * 0x94D049BB133111EB;
        return ((z ^ (z >> 31)) >> 11) * (1.0 / (1UL << 53));
    }

    /// <summary>A value from -spread to spread, mostly near 0.</summary>
    public double Stray(double spread) => (Next() + Next() + Next() - 1.5) / 1.5 * spread;

    /// <summary>White noise with a mean power of 1, independent for each ear.</summary>
    public Vector2 Noise() => new Vector2((float)(2 * Next() - 1), (float)(2 * Next() - 1)) * MathF.Sqrt(3);
}
