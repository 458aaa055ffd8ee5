namespace Zorlane.Engine.Core;

/// <summary>
/// The seeded random generator of the rules: Knuth's subtractive generator. Matches are replayed from their seed, so neither the
/// sequence nor the number of steps per call may ever change.
/// </summary>
public sealed class ZoRandomGenerator
{
    private const int Words = 56;
    private const int SeedBase = 161803398;

    private static readonly ZoRandomGenerator SeedGenerator = new(unchecked((int)DateTime.Now.Ticks));

    /// <summary>Words 1 to 55 contain the sequence. Word 0 is unused.</summary>
    private readonly int[] _words = new int[Words];
    private int _p;
    private int _q;

    public ZoRandomGenerator() : this(GenerateRandomSeed()) { }

    public ZoRandomGenerator(int seed)
    {
        Seed = seed;
        int mj = SeedBase - (seed == int.MinValue ? int.MaxValue : Math.Abs(seed));
        int mk = 1;
        _words[55] = mj;
        for (int i = 1; i < 55; i++)
        {
            int ii = 21 * i % 55;
            _words[ii] = mk;
            mk = mj - mk;
            if (mk < 0)
                mk += int.MaxValue;
            mj = _words[ii];
        }

        for (int round = 0; round < 4; round++)
        {
            for (int i = 1; i < Words; i++)
            {
                _words[i] -= _words[1 + (i + 30) % 55];
                if (_words[i] < 0)
                    _words[i] += int.MaxValue;
            }
        }
        _q = 21;
    }

    /// <summary>Creates a copy that continues with the same numbers and leaves its source unchanged.</summary>
    public ZoRandomGenerator(ZoRandomGenerator sourceGenerator)
    {
        Seed = sourceGenerator.Seed;
        sourceGenerator._words.CopyTo(_words, 0);
        _p = sourceGenerator._p;
        _q = sourceGenerator._q;
    }

    /// <summary>The seed given at the start. Setting it doesn't affect the sequence.</summary>
    public int Seed { get; set; }

    /// <summary>From 0 to 1 inclusive, since a sample just below 1 rounds to 1.</summary>
    public float value => (float)Sample();

    /// <summary>Games that run on several threads all take their seeds from here.</summary>
    public static int GenerateRandomSeed()
    {
        lock (SeedGenerator)
            return SeedGenerator.Range(int.MinValue, int.MaxValue);
    }

    /// <summary>
    /// From <paramref name="min"/> up to, but not including, <paramref name="max"/>. Always takes one step, even for an empty
    /// range.
    /// </summary>
    public int Range(int min, int max)
    {
        ArgumentOutOfRangeException.ThrowIfGreaterThan(min, max);
        long width = (long)max - min;
        if (width <= int.MaxValue)
            return (int)(Sample() * width) + min;

        int wide = Next();
        if (Next() % 2 == 0)
            wide = -wide;
        return (int)((long)((wide + 2147483646.0) / 4294967293.0 * width) + min);
    }

    public float Range(float min, float max) => (max - min) * value + min;

    private double Sample() => Next() * (1.0 / int.MaxValue);

    private int Next()
    {
        if (++_p == Words)
            _p = 1;
        if (++_q == Words)
            _q = 1;
        int r = _words[_p] - _words[_q];
        if (r == int.MaxValue)
            r--;
        if (r < 0)
            r += int.MaxValue;
        return _words[_p] = r;
    }
}
