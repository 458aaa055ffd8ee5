namespace Lumbrel.Content.Sounds;

/// <summary>How a sound ends: as soon as it is silent, at its last beat, or not at all.</summary>
internal enum Ending { Trimmed, Whole, Loop }

/// <summary>Finishes every sound: adds the room, sets loudness and peaks, and fades the end out.</summary>
internal static class Master
{
    private const int Ahead = Wave.Rate / 250;

    /// <param name="dry">The sound, with enough silence at its end for the echo. The result replaces it.</param>
    /// <param name="sent">The same sound as loud as it is sent into the room.</param>
    public static Wave Finish(Wave dry, Wave sent, Kind kind, double louder, Ending ending)
    {
        // A loop sounds as if it had always been playing: each stage begins with the loop's end, until nothing older is audible.
        int lead = ending == Ending.Loop ? Math.Min(dry.Length, (int)(3 * kind.Echo * Wave.Rate)) : 0;
        Room.Add(sent, dry, kind.Echo, lead);
        // Inaudible, but it costs headroom and clicks when the sound is cut.
        CutBelow(dry, 25, lead);
        dry.Amplify(Wave.FromDb(kind.Loudness + louder - Meter.Loudness(dry, whole: ending != Ending.Trimmed)));
        Limit(dry, (float)Wave.FromDb(kind.Peak), lead);
        if (ending == Ending.Trimmed)
            dry = dry.Cut(0, Meter.End(dry, -60));
        if (ending != Ending.Loop)
            dry.FadeOut(Wave.Rate / 50);
        return dry;
    }

    /// <summary>High pass, 12 dB an octave.</summary>
    /// <param name="lead">Number of samples at the end of a loop that go through the filter before its beginning.</param>
    public static void CutBelow(Wave sound, double hz, int lead = 0)
    {
        var filter = new Filter();
        filter.Tune(hz, 0.7);
        for (int i = sound.Length - lead; i < sound.Length; i++)
            filter.Push(sound[i]);
        for (int i = 0; i < sound.Length; i++)
        {
            filter.Push(sound[i]);
            sound[i] -= filter.Low + filter.Band;
        }
    }

    /// <summary>Lowers the volume just before a peak and raises it slowly afterwards: no sample passes the ceiling, and none is clipped.</summary>
    private static void Limit(Wave sound, float ceiling, int lead)
    {
        // The gains that the next samples may have at most, and the last ones that were used. Both are rings.
        float[] most = new float[Ahead + 1], last = new float[Ahead];
        Array.Fill(most, 1);
        Array.Fill(last, 1);
        double slow = 1, sum = Ahead;
        for (int i = -lead; i < sound.Length + Ahead; i++)
        {
            int at = i + lead;
            float peak = i < sound.Length ? Meter.Top(sound[i < 0 ? i + sound.Length : i]) : 0;
            for (int j = 0; peak > ceiling && j < most.Length; j++)
                most[j] = Math.Min(most[j], ceiling / peak);
            slow = Math.Min(most[at % most.Length], slow + (1 - slow) * 0.0003);
            most[at % most.Length] = 1;
            sum += slow - last[at % Ahead];
            last[at % Ahead] = (float)slow;
            if (i >= Ahead)
                sound[i - Ahead] *= (float)(sum / Ahead);
        }
    }
}
