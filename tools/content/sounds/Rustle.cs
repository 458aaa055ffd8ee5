using System.Numerics;

namespace Lumbrel.Content.Sounds;

/// <summary>Something is folded, rubbed, torn or crumbled: breath and a shower of tiny cracks, heard through the material.</summary>
internal sealed record Rustle : Layer
{
    public required string What { get; init; }

    internal override string? Material => What;

    /// <summary>Decibels over time.</summary>
    public required Envelope Shape { get; init; }

    /// <summary>Cracks per second: 50 crackle, 500 crumple, 5000 tear.</summary>
    public Envelope Cracks { get; init; } = new(400);

    /// <summary>Balance between cracks, 0, and breath, 1.</summary>
    public double Breath { get; init; } = 0.3;

    /// <summary>Factor on the frequencies of the material's formants: below 1 for a large sheet, rising and falling for something that flies past.</summary>
    public Envelope Size { get; init; } = new(1);

    protected override void PlayOnce(Wave into, int start, double hz, double force, Vector2 gain, Palette palette, Dice dice)
    {
        double[][] formants = palette.Materials[What].Formants;
        var filters = new Filter[formants.Length];
        var roof = new Filter();
        double cracks = 0, burst = 0, place = 0;
        float level = 0;
        int end = Math.Min(into.Length, start + (int)(Shape.End * Wave.Rate));
        for (int i = start; i < end; i++)
        {
            if ((i - start) % 32 == 0)
            {
                double time = (double)(i - start) / Wave.Rate, size = Size.At(time);
                cracks = Math.Max(1, Cracks.At(time)) / Wave.Rate;
                level = (float)Wave.FromDb(Shape.At(time));
                for (int f = 0; f < formants.Length; f++)
                    filters[f].Tune(formants[f][0] * size, formants[f][1]);
                // Above its highest formant a material is silent; without this roof everything hisses alike.
                roof.Tune(formants[^1][0] * size * 1.3, 0.7);
            }
            // A crack is not a click but a burst of noise, a millisecond long. Most are tiny and a few are large.
            if (dice.Next() < cracks)
            {
                burst += Math.Pow(dice.Next(), 2) * 0.5 / Math.Sqrt(Math.Max(cracks, 0.004));
                place = dice.Stray(0.8);
            }
            burst *= 0.975;
            var noise = (float)Breath * dice.Noise() + Wave.Pan((1 - Breath) * burst, place) * dice.Noise().X;
            var sum = Vector2.Zero;
            for (int f = 0; f < formants.Length; f++)
            {
                filters[f].Push(noise);
                sum += (float)Wave.FromDb(formants[f][2]) * filters[f].Band;
            }
            roof.Push(sum);
            into[i] += level * gain * roof.Low;
        }
    }
}
