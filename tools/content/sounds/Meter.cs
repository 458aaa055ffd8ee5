using System.Linq;
using System.Numerics;

namespace Lumbrel.Content.Sounds;

/// <summary>Measures how loud and how bright a sound is heard.</summary>
internal static class Meter
{
    private const int Block = Wave.Rate / 10;

    /// <summary>Loudness in LUFS after ITU-R BS.1770: of the loudest 0.4 seconds, or of the whole without its pauses.</summary>
    public static double Loudness(Wave sound, bool whole)
    {
        double[] power = Power(sound, Block);
        var windows = new List<double>();
        for (int i = 0; i < Math.Max(1, power.Length - 4); i++)
            windows.Add(power.Skip(i).Take(4).Sum() / (4 * Block));
        if (!whole)
            return ToLufs(windows.Max());
        windows.RemoveAll(window => ToLufs(window) < -70);
        double gate = ToLufs(windows.DefaultIfEmpty().Average()) - 10;
        return ToLufs(windows.Where(window => ToLufs(window) > gate).DefaultIfEmpty().Average());
    }

    public static float Top(Vector2 sample) => Math.Max(Math.Abs(sample.X), Math.Abs(sample.Y));

    public static float Peak(Wave sound)
    {
        float peak = 0;
        for (int i = 0; i < sound.Length; i++)
            peak = Math.Max(peak, Top(sound[i]));
        return peak;
    }

    /// <summary>Index of the first sample that reaches a level, given in decibels relative to the peak.</summary>
    public static int Start(Wave sound, double db)
    {
        double level = Peak(sound) * Wave.FromDb(db);
        int i = 0;
        while (i < sound.Length - 1 && Top(sound[i]) < level)
            i++;
        return i;
    }

    /// <summary>Index after the last sample that reaches a level, given in decibels relative to the peak.</summary>
    public static int End(Wave sound, double db)
    {
        double level = Peak(sound) * Wave.FromDb(db);
        int i = sound.Length;
        while (i > 1 && Top(sound[i - 1]) < level)
            i--;
        return i;
    }

    /// <summary>Centre of the spectrum in hertz.</summary>
    public static double Brightness(Wave sound)
    {
        const int Size = 4096;
        double sum = 0, weighted = 0;
        for (int centre = 0; centre < sound.Length; centre += Size / 2)
        {
            double[] power = Spectrum.At(sound, centre, Size);
            sum += power.Sum();
            weighted += power.Select((value, band) => value * band * Wave.Rate / Size).Sum();
        }
        return weighted / Math.Max(sum, 1e-20);
    }

    /// <summary>Decibels that a sound loses on speakers that play nothing below 200 Hz.</summary>
    public static double LossOnSmallSpeakers(Wave sound)
    {
        var heard = sound.Cut(0, sound.Length);
        Master.CutBelow(heard, 200);
        Master.CutBelow(heard, 200);
        return Loudness(sound, whole: false) - Loudness(heard, whole: false);
    }

    /// <summary>Power as the standard weighs it, summed over blocks of so many samples. The last block may be shorter.</summary>
    public static double[] Power(Wave sound, int block)
    {
        double[] power = new double[sound.Length / block + 1];
        AddPower(sound, Vector2.UnitX, power, block);
        AddPower(sound, Vector2.UnitY, power, block);
        return power;
    }

    /// <param name="power">Average of a sample.</param>
    public static double ToLufs(double power) => -0.691 + 10 * Math.Log10(power + 1e-12);

    /// <summary>Applies the standard's two filters: the treble lift of a head and a cut below 60 Hz.</summary>
    private static void AddPower(Wave sound, Vector2 ear, double[] power, int block)
    {
        double a1 = 0, a2 = 0, b1 = 0, b2 = 0;
        for (int i = 0; i < sound.Length; i++)
        {
            double a = Vector2.Dot(sound[i], ear) + 1.69065929318241 * a1 - 0.73248077421585 * a2;
            double head = 1.53512485958697 * a - 2.69169618940638 * a1 + 1.19839281085285 * a2;
            (a1, a2) = (a, a1);
            double b = head + 1.99004745483398 * b1 - 0.99007225036621 * b2;
            double heard = b - 2 * b1 + b2;
            (b1, b2) = (b, b1);
            power[i / block] += heard * heard;
        }
    }
}
