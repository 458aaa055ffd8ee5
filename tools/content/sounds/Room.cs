using System.Numerics;

namespace Lumbrel.Content.Sounds;

/// <summary>The small, bright room shared by all sounds: sixteen echoes that feed each other.</summary>
internal static class Room
{
    // Prime numbers, so that echoes never coincide and ring. Even ones are for the left ear, odd ones for the right.
    private static readonly int[] _lengths = [907, 1009, 1103, 1201, 1307, 1409, 1511, 1613, 1723, 1831, 1949, 2063, 2179, 2309, 2441, 2591];
    private static readonly int[] _spreads = [113, 179, 263, 389];

    /// <summary>Returns the room's reverberation of a sound. It lasts as long as the sound.</summary>
    public static Wave Answer(Wave sent, double seconds)
    {
        var answer = new Wave(sent.Length);
        var lines = Array.ConvertAll(_lengths, length => new float[length]);
        var fades = Array.ConvertAll(_lengths, length => (float)Math.Pow(10, -3 * length / (seconds * Wave.Rate)));
        var spreads = Array.ConvertAll(_spreads, length => new Vector2[length]);
        float[] now = new float[lines.Length], dull = new float[lines.Length];
        var bass = Vector2.Zero;
        for (int i = 0; i < sent.Length; i++)
        {
            // Bass is excluded, because the room would boom.
            bass += 0.025f * (sent[i] - bass);
            var input = Spread(spreads, i, sent[i] - bass);
            for (int line = 0; line < lines.Length; line++)
            {
                // Air and paper absorb the treble first.
                dull[line] += 0.62f * (lines[line][i % _lengths[line]] - dull[line]);
                now[line] = dull[line] * fades[line];
                float sign = (line & 2) == 0 ? 0.35f : -0.35f;
                answer[i] += (line & 1) == 0 ? new Vector2(sign * now[line], 0) : new Vector2(0, sign * now[line]);
            }
            Shuffle(now);
            for (int line = 0; line < lines.Length; line++)
                lines[line][i % _lengths[line]] = now[line] + ((line & 1) == 0 ? input.X : input.Y);
        }
        return answer;
    }

    /// <summary>Spreads a sound over a few milliseconds without changing its colour, with a series of all-pass filters.</summary>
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

    /// <summary>Mixes all lines equally (a Hadamard matrix), without gaining or losing energy.</summary>
    private static void Shuffle(float[] now)
    {
        for (int half = 1; half < now.Length; half *= 2)
            for (int i = 0; i < now.Length; i++)
                if ((i & half) == 0)
                    (now[i], now[i + half]) = ((now[i] + now[i + half]) * MathF.Sqrt(0.5f), (now[i] - now[i + half]) * MathF.Sqrt(0.5f));
    }
}
