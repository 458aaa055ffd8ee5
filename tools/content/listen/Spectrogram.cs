using Lumbrel.Content.Pages;
using Lumbrel.Content.Sounds;
using SkiaSharp;

namespace Lumbrel.Content.Listen;

/// <summary>
/// Draws a sound: its waveform above, its frequencies below, from 40 Hz to 20 kHz with the low ones at the bottom. There is a
/// line at each octave of A (55, 110, 220 … Hz) and at each tenth of a second, or at each second when the sound is long.
/// </summary>
internal static class Spectrogram
{
    private const int Width = 1200, Height = 700, WaveHeight = 160;

    public static void Draw(Wave sound, string file)
    {
        byte[] pixels = new byte[Height * Width * 4];
        double grid = sound.Seconds > 5 ? 1 : 0.1;
        int size = sound.Seconds > 5 ? 8192 : 2048;
        for (int x = 0; x < Width; x++)
        {
            int from = (int)((long)x * sound.Length / Width), to = (int)((long)(x + 1) * sound.Length / Width);
            float top = Meter.Peak(sound.Cut(from, to));
            bool second = (int)(x * sound.Seconds / Width / grid) != (int)((x + 1) * sound.Seconds / Width / grid);
            double[] power = Spectrum.At(sound, (from + to) / 2, size);
            for (int y = 0; y < Height; y++)
            {
                double hz = 40 * Math.Pow(500, (double)(Height - 1 - y) / (Height - WaveHeight));
                double octave = Math.Log2(hz / 55), next = Math.Log2(hz * Math.Pow(500, 1.0 / (Height - WaveHeight)) / 55);
                double shine = y < WaveHeight ? (Math.Abs(y - WaveHeight / 2) <= top * WaveHeight / 2 ? 0.7 : 0) : Shine(power, hz);
                bool line = second || y >= WaveHeight && Math.Floor(octave) != Math.Floor(next);
                Paint(pixels.AsSpan((y * Width + x) * 4, 4), Math.Max(shine, line ? 0.28 : 0));
            }
        }
        File.WriteAllBytes(file, PngWriter.Encode(pixels, new SKImageInfo(Width, Height, SKColorType.Rgba8888, SKAlphaType.Opaque)));
    }

    /// <summary>Brightness of a frequency: 0 at -88 dB, 1 at -8 dB.</summary>
    private static double Shine(double[] power, double hz)
    {
        double bin = hz * 2 * power.Length / Wave.Rate;
        int low = (int)bin, high = Math.Min(power.Length - 1, (int)(bin * 1.012) + 1);
        double most = 0;
        for (int i = low; i <= high; i++)
            most = Math.Max(most, power[i]);
        return Math.Clamp(1.1 + Math.Log10(most + 1e-12) / 8, 0, 1);
    }

    /// <summary>Colours from dark blue over coral to cream.</summary>
    private static void Paint(Span<byte> pixel, double shine)
    {
        pixel[0] = (byte)(18 + 237 * Math.Clamp(shine * 1.7 - 0.3, 0, 1));
        pixel[1] = (byte)(22 + 228 * Math.Clamp(shine * 2 - 1, 0, 1));
        pixel[3] = 255;
        pixel[2] = (byte)(50 + 90 * Math.Clamp(shine * 2, 0, 1) + 90 * Math.Clamp(shine * 4 - 3, 0, 1));
    }
}
