using System.Numerics;

namespace Lumbrel.Content.Sounds;

/// <summary>The small, bright room that all sounds share: a reverb of sixteen delay lines that feed each other.</summary>
internal static class Room
{
    // In samples. Primes, so that echoes never coincide and ring. Lines are heard on the left and on the right in turn.
    private static readonly int[] _lengths = [907, 1009, 1103, 1201, 1307, 1409, 1511, 1613, 1723, 1831, 1949, 2063, 2179, 2309, 2441, 2591];
    private static readonly int[] _spreads = [113, 179, 263, 389];

    /// <summary>Adds the reverb of a sound to another one of the same length.</summary>
    /// <param name="lead">Number of samples at the end of a loop that are sent before its beginning.</param>
    public static void Add(Wave sent, Wave to, double seconds, int lead)
    {
        var lines = Array.ConvertAll(_lengths, length => new float[length]);
        var fades = Array.ConvertAll(_lengths, length => (float)Math.Pow(10, -3 * length / (seconds * Wave.Rate)));
        var spreads = Array.ConvertAll(_spreads, length => new Vector2[length]);
        float[] now = new float[lines.Length], dull = new float[lines.Length];
        var bass = Vector2.Zero;
        for (int i = 0; i < lead + sent.Length; i++)
        {
            var sample = sent[i < lead ? sent.Length - lead + i : i - lead];
            // Bass stays out of the room, or it would boom.
            bass += 0.025f * (sample - bass);
            var input = Spread(spreads, i, sample - bass);
            var answer = Vector2.Zero;
            for (int line = 0; line < lines.Length; line++)
            {
                // Air and paper absorb the treble first.
                dull[line] += 0.62f * (lines[line][i % _lengths[line]] - dull[line]);
                now[line] = dull[line] * fades[line];
                float sign = (line & 2) == 0 ? 0.35f : -0.35f;
                answer += (line & 1) == 0 ? new Vector2(sign * now[line], 0) : new Vector2(0, sign * now[line]);
            }
            Shuffle(now);
            for (int line = 0; line < lines.Length; line++)
                lines[line][i % _lengths[line]] = now[line] + ((line & 1) == 0 ? input.X : input.Y);
            if (i >= lead)
                to[i - lead] += answer;
        }
    }

    /// <summary>Smears a sound over a few milliseconds without colouring it (all-pass filters in a row).</summary>
    private static Vector2 Spread(Vector2[][] delays, int i, Vector2 sample)
    {
        foreach (var delay in delays)
        {
            var old = delay[i % delay.Length];
            delay[i % delay.Length] = sample + 0.62f * old;
            sample = old - 0.62f * delay[i % delay.Length];
        }
        return sample;
    }

    /// <summary>Feeds every line into every other with equal strength (a Hadamard matrix), which keeps the energy.</summary>
    private static void Shuffle(float[] now)
    {
        for (int half = 1; half < now.Length; half *= 2)
            for (int i = 0; i < now.Length; i++)
                if ((i & half) == 0)
                    (now[i], now[i + half]) = ((now[i] + now[i + half]) * MathF.Sqrt(0.5f), (now[i] - now[i + half]) * MathF.Sqrt(0.5f));
    }
}
