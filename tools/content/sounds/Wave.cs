using System.Numerics;

namespace Lumbrel.Content.Sounds;

/// <summary>Samples at 48 kHz for two ears: X is the left one, Y the right one. Full scale is 1.</summary>
internal sealed class Wave(int length)
{
    public const int Rate = 48000;

    private readonly Vector2[] _samples = new Vector2[length];

    public int Length => length;
    public double Seconds => (double)length / Rate;
    public ref Vector2 this[int i] => ref _samples[i];
    public ReadOnlySpan<Vector2> Samples => _samples;

    public static double FromDb(double db) => Math.Pow(10, db / 20);
    public static double ToDb(double gain) => 20 * Math.Log10(Math.Max(gain, 1e-9));

    /// <summary>Gains of both ears for a place from -1, left, to 1, right. The loudness is the same everywhere.</summary>
    public static Vector2 Pan(double gain, double place) => (float)gain * new Vector2((float)Math.Sqrt(1 - place), (float)Math.Sqrt(1 + place));

    /// <summary>Adds a sound. What passes the end is cut off, even all of it.</summary>
    public void Add(Wave other, int at, Vector2 gain)
    {
        if (at < length)
            Add(other._samples.AsSpan(0, Math.Min(length - at, other.Length)), at, gain);
    }

    /// <summary>Adds a sound as in a loop: what passes the end continues at the start.</summary>
    public void AddAround(Wave other, int at, Vector2 gain)
    {
        for (int from = 0, count; from < other.Length; from += count)
        {
            int to = ((at + from) % length + length) % length;
            count = Math.Min(other.Length - from, length - to);
            Add(other._samples.AsSpan(from, count), to, gain);
        }
    }

    private void Add(ReadOnlySpan<Vector2> other, int at, Vector2 gain)
    {
        var samples = _samples.AsSpan(at, other.Length);
        for (int i = 0; i < samples.Length; i++)
            samples[i] += gain * other[i];
    }

    public void Amplify(double gain)
    {
        for (int i = 0; i < length; i++)
            _samples[i] *= (float)gain;
    }

    /// <summary>Fades the last samples out.</summary>
    public void FadeOut(int samples)
    {
        for (int i = 0; i < Math.Min(samples, length); i++)
            _samples[^(i + 1)] *= (float)Math.Pow((double)i / samples, 2);
    }

    public Wave Cut(int from, int to)
    {
        var part = new Wave(to - from);
        Array.Copy(_samples, from, part._samples, 0, to - from);
        return part;
    }

    /// <summary>Writes a 16-bit WAV file.</summary>
    public void Save(string file)
    {
        using var writer = new BinaryWriter(File.Create(file));
        writer.Write([.. "RIFF"u8, .. BitConverter.GetBytes(36 + 4 * length), .. "WAVEfmt "u8, 16, 0, 0, 0, 1, 0, 2, 0]);
        writer.Write([.. BitConverter.GetBytes(Rate), .. BitConverter.GetBytes(4 * Rate), 4, 0, 16, 0, .. "data"u8, .. BitConverter.GetBytes(4 * length)]);
        foreach (var sample in _samples)
        {
            var rounded = Vector2.Clamp(sample, -Vector2.One, Vector2.One) * short.MaxValue;
            writer.Write((short)Math.Round(rounded.X));
            writer.Write((short)Math.Round(rounded.Y));
        }
    }
}
