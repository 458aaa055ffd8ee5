using System.Numerics;
using static Lumbrel.Content.Sounds.Wave;

namespace Lumbrel.Content.Sounds;

/// <summary>A steady tone: a sine, alone or bent by another one (FM), or a band-limited wave, through a low pass.</summary>
internal sealed record Tone : Layer
{
    public enum Form { Sine, Triangle, Saw, Square }

    public Form Wave { get; init; }

    /// <summary>Decibels over time.</summary>
    public required Envelope Shape { get; init; }

    /// <summary>Semitones over time.</summary>
    public Envelope Bend { get; init; } = new(0);

    /// <summary>Cents of vibrato, which sets in gradually.</summary>
    public double Vibrato { get; init; }

    /// <summary>FM: the second sine's ratio to the first, and how far it bends it, over time.</summary>
    public double FmRatio { get; init; } = 1;
    public Envelope Fm { get; init; } = new(0);

    /// <summary>Low pass, in hertz over time.</summary>
    public Envelope Dull { get; init; } = new(20000);

    /// <summary>Cents between the two ears: 4 is wide, 12 a chorus.</summary>
    public double Wide { get; init; } = 3;

    protected override void PlayOnce(Wave into, int start, double hz, double force, Vector2 gain, Palette palette, Dice dice)
    {
        var filter = new Filter();
        double left = 0, right = 0, step = 0, fm = 0, apart = Math.Pow(2, Wide / 1200);
        float level = 0;
        int end = Math.Min(into.Length, start + (int)(Shape.End * Rate));
        for (int i = start; i < end; i++)
        {
            if ((i - start) % 16 == 0)
            {
                double time = (double)(i - start) / Rate;
                double vibrato = Vibrato / 100 * Math.Min(1, time * time) * Math.Sin(Math.Tau * 5 * time);
                step = hz * Math.Pow(2, (Bend.At(time) + vibrato) / 12) / Rate;
                level = (float)FromDb(Shape.At(time));
                fm = Fm.At(time);
                filter.Tune(Dull.At(time), 0.7);
            }
            left += step;
            right += step * apart;
            filter.Push(new Vector2((float)Sample(left, step, fm), (float)Sample(right, step, fm)));
            into[i] += level * gain * filter.Low;
        }
    }

    /// <param name="turns">How many times the wave has gone round.</param>
    /// <param name="step">Turns from one sample to the next.</param>
    private double Sample(double turns, double step, double fm)
    {
        double phase = turns - Math.Floor(turns);
        return Wave switch
        {
            Form.Saw => 2 * phase - 1 - Corner(phase, step),
            Form.Square => (phase < 0.5 ? 1 : -1) + Corner(phase, step) - Corner((phase + 0.5) % 1, step),
            Form.Triangle => Math.Abs(4 * phase - 2) - 1,
            _ => Math.Sin(Math.Tau * phase + fm * Math.Sin(Math.Tau * turns * FmRatio)),
        };
    }

    /// <summary>Rounds a wave's jump off over two samples (PolyBLEP); left sharp, it would mirror tones down from above 24 kHz.</summary>
    private static double Corner(double phase, double step)
    {
        double before = (phase - 1) / step, after = phase / step;
        return after < 1 ? 2 * after - after * after - 1 : before > -1 ? before * before + 2 * before + 1 : 0;
    }
}
