using System.Numerics;

namespace Lumbrel.Content.Sounds;

/// <summary>Something is struck or plucked, and its modes ring.</summary>
internal sealed record Strike : Layer
{
    public required string What { get; init; }

    internal override string? Material => What;

    /// <summary>Milliseconds that the two bodies touch: a fingertip 2, felt 1, glass on glass 0.2.</summary>
    public double Touch { get; init; } = 0.5;

    /// <summary>Factor on the material's own ringing time; below 1 for things that are held or stand on something soft.</summary>
    public double Ring { get; init; } = 1;

    protected override void PlayOnce(Wave into, int start, double hz, double force, Vector2 gain, Palette palette, Dice dice)
    {
        var material = palette.Materials[What];
        double pitch = hz > 0 ? hz : material.Hz;
        int touch = Math.Max(2, (int)(Touch * (1.5 - force) / 1000 * Wave.Rate));
        foreach (double[] mode in material.Modes)
        {
            double modeHz = pitch * mode[0] * (1 + dice.Stray(material.Loose));
            double level = Wave.FromDb(mode[1] + dice.Stray(1.5));
            // Small things ring shorter than large ones of the same stuff.
            double seconds = mode[2] * Ring * Math.Sqrt(523 / pitch);
            if (modeHz < 17000)
                Swing(into, start, modeHz, seconds, (float)level * gain, touch);
        }
    }

    /// <summary>One mode: a point that turns around zero and spirals in, pushed while the two bodies touch.
    /// A long push hardly excites the high modes, as with a soft mallet.</summary>
    private static void Swing(Wave into, int start, double hz, double seconds, Vector2 gain, int touch)
    {
        // A hair's difference between the ears makes the tone wide without making it beat in either.
        double apart = Math.Min(0.0006 * hz, 0.5), shrink = Math.Exp(-6.9 / (seconds * Wave.Rate));
        var (sinLeft, cosLeft) = Math.SinCos(Math.Tau * (hz - apart) / Wave.Rate);
        var (sinRight, cosRight) = Math.SinCos(Math.Tau * (hz + apart) / Wave.Rate);
        var cos = new Vector2((float)(shrink * cosLeft), (float)(shrink * cosRight));
        var sin = new Vector2((float)(shrink * sinLeft), (float)(shrink * sinRight));
        Vector2 x = default, y = default;
        int end = Math.Min(into.Length, start + touch + (int)(1.5 * seconds * Wave.Rate));
        for (int i = start; i < end; i++)
        {
            float push = i - start < touch ? (float)(1 - Math.Cos(Math.Tau * (i - start + 0.5) / touch)) / touch : 0;
            (x, y) = (x * cos - y * sin + new Vector2(push), x * sin + y * cos);
            // What we hear is how fast the surface moves, so the slow push itself stays silent.
            into[i] += gain * x;
        }
    }
}
