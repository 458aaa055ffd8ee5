using System.Numerics;

namespace Lumbrel.Content.Sounds;

/// <summary>How a sound ends: as soon as it is silent, at its last beat, or not at all.</summary>
internal enum Ending { Trimmed, Whole, Loop }

/// <summary>Finishes every sound: adds the room, sets loudness and peaks, and fades the end out.</summary>
internal static class Master
{
    private const int Ahead = Wave.Rate / 250;

    /// <param name="dry">The sound, with enough silence at its end for the echo.</param>
    /// <param name="sent">The same sound as loud as it is sent into the room.</param>
    public static Wave Finish(Wave dry, Wave sent, Kind kind, double louder, Ending ending)
    {
        // A loop is made as if it had always been playing: twice in a row, of which the second round is kept.
        int length = dry.Length, rounds = ending == Ending.Loop ? 2 : 1;
        var mix = Room.Answer(Repeat(sent, rounds), kind.Echo);
        mix.Add(Repeat(dry, rounds), 0, Vector2.One);
        // Inaudible, but it costs headroom and clicks when the sound is cut.
        CutBelow(mix, 25);
        mix = mix.Cut(mix.Length - length, mix.Length);
        mix.Amplify(Wave.FromDb(kind.Loudness + louder - Meter.Loudness(mix, whole: ending != Ending.Trimmed)));
        mix = Repeat(mix, rounds);
        Limit(mix, (float)Wave.FromDb(kind.Peak));
        mix = mix.Cut(mix.Length - length, ending == Ending.Trimmed ? Meter.End(mix, -60) : mix.Length);
        if (ending != Ending.Loop)
            mix.FadeOut(Wave.Rate / 50);
        return mix;
    }

    private static Wave Repeat(Wave sound, int rounds)
    {
        var row = new Wave(rounds * sound.Length);
        for (int i = 0; i < rounds; i++)
            row.Add(sound, i * sound.Length, Vector2.One);
        return row;
    }

    /// <summary>High pass, 12 dB an octave.</summary>
    public static void CutBelow(Wave sound, double hz)
    {
        var filter = new Filter();
        filter.Tune(hz, 0.7);
        for (int i = 0; i < sound.Length; i++)
        {
            filter.Push(sound[i]);
            sound[i] -= filter.Low + filter.Band;
        }
    }

    /// <summary>Lowers the volume just before a peak and raises it slowly afterwards: no sample passes the ceiling, and none is clipped.</summary>
    private static void Limit(Wave sound, float ceiling)
    {
        float[] gain = new float[sound.Length + Ahead], last = new float[Ahead];
        Array.Fill(gain, 1);
        Array.Fill(last, 1);
        for (int i = 0; i < sound.Length; i++)
        {
            float peak = Meter.Top(sound[i]);
            for (int j = i; peak > ceiling && j <= i + Ahead; j++)
                gain[j] = Math.Min(gain[j], ceiling / peak);
        }
        double slow = 1, sum = Ahead;
        for (int i = 0; i < gain.Length; i++)
        {
            slow = Math.Min(gain[i], slow + (1 - slow) * 0.0003);
            sum += slow - last[i % Ahead];
            last[i % Ahead] = (float)slow;
            if (i >= Ahead)
                sound[i - Ahead] *= (float)(sum / Ahead);
        }
    }
}
