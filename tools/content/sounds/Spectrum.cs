using System.Numerics;

namespace Lumbrel.Content.Sounds;

/// <summary>The frequencies in a short stretch of sound.</summary>
internal static class Spectrum
{
    /// <summary>Power from 0 to 24 kHz, in size / 2 equal bands, around a sample. More bands separate pitches better, fewer separate moments better.</summary>
    /// <param name="size">A power of two.</param>
    public static double[] At(Wave sound, int centre, int size)
    {
        var values = new Complex[size];
        for (int i = 0; i < size; i++)
        {
            int j = centre - size / 2 + i;
            if (j >= 0 && j < sound.Length)
                values[i] = (sound[j].X + sound[j].Y) / 2 * (0.5 - 0.5 * Math.Cos(Math.Tau * i / size));
        }
        Transform(values);
        double[] power = new double[size / 2];
        for (int i = 0; i < power.Length; i++)
            power[i] = Math.Pow(values[i].Magnitude * 4 / size, 2);
        return power;
    }

    /// <summary>Fast Fourier transform in place.</summary>
    private static void Transform(Complex[] values)
    {
        for (int i = 1, j = 0; i < values.Length; i++)
        {
            int bit = values.Length / 2;
            for (; (j & bit) != 0; bit /= 2)
                j ^= bit;
            j ^= bit;
            if (i < j)
                (values[i], values[j]) = (values[j], values[i]);
        }
        for (int half = 1; half < values.Length; half *= 2)
        {
            var turn = Complex.FromPolarCoordinates(1, -Math.PI / half);
            for (int start = 0; start < values.Length; start += 2 * half)
            {
                var factor = Complex.One;
                for (int i = start; i < start + half; i++, factor *= turn)
                    (values[i], values[i + half]) = (values[i] + factor * values[i + half], values[i] - factor * values[i + half]);
            }
        }
    }
}
