/*
 * Renders every sound, score and scene whose file name contains a word, saves each as WAV and
 * picture, and prints a line of measures for it. The files are worked on in parallel, and the
 * local function Keep measures each result and puts its line into the shared report under a lock.
 * The report is printed only when all are done. Faults are marked by an arrow in the text, and the
 * return value depends on that arrow alone.
 */
using System.Linq;
using Lumbrel.Content.Sounds;

namespace Lumbrel.Content.Listen;

/// <summary>
/// For sound authors, who may have no loudspeaker: writes WAV files, draws them, and says what stands out. Moments of the
/// game (`scenes/*.scene` beside this file) show whether everything is heard and nothing clips.
/// </summary>
internal static class Listening
{
    private const double MostLost = 3;

    /// <summary>Returns false when something is marked as a fault.</summary>
    public static bool To(string assets, string scenes, string target, string word)
    {
        var studio = new Studio(assets);
        // Sorted by name, so the output doesn't depend on which file is finished first.
        var report = new SortedDictionary<string, string>(StringComparer.Ordinal);
        Directory.CreateDirectory(target);
        // The palette is no recipe, so it must not reach Render.
        string[] files = [.. new[] { studio.PathOf("Sounds"), studio.PathOf("Music"), scenes }.SelectMany(Directory.GetFiles)
            .Where(file => Path.GetFileName(file).Contains(word, StringComparison.Ordinal) && Path.GetExtension(file) is ".json" or ".score" or ".scene"
                && file != studio.PathOf(Studio.PalettePath))];
        Parallel.ForEach(files, file =>
        {
            string name = Path.GetFileNameWithoutExtension(file);
            try
            {
                if (Path.GetExtension(file) == ".score")
                {
                    var score = studio.ReadScore(file);
                    // A score passes both a kind and a text, a scene only a text, and a take only
                    // a kind. Keep tells them apart by that.
                    Keep(name, score.Play(studio), studio.Palette.Kinds["music"], score.MeasureBalance(studio));
                }
                else if (Path.GetExtension(file) == ".scene")
                {
                    var (mix, account) = Mixdown.Mix(studio, file);
                    Keep(name, mix, null, account);
                }
                else
                {
                    foreach (var take in studio.Render(file))
                        Keep(take.Name, take.Wave, take.Kind, null);
                }
            }
            catch (BrokenSourceException broken)
            {
                // One broken file must not hide what is wrong with the others.
                lock (report)
                    report[name] = $"{name}  <-- {broken.File}({broken.Line}): {broken.Place} {broken.Message}";
            }
        });
        foreach (string lines in report.Values)
            Console.WriteLine(lines);
        // Also searches the texts added by scores and scenes, so an arrow in one of them counts as
        // a fault.
        return !report.Values.Any(lines => lines.Contains("<--", StringComparison.Ordinal));

        void Keep(string name, Wave sound, Kind? kind, string? more)
        {
            sound.Save(Path.Combine(target, name + ".wav"));
            Spectrogram.Draw(sound, Path.Combine(target, name + ".png"));
            // Only a score has both a kind and a text, so only scores are measured as a whole.
            double loudness = Meter.Loudness(sound, whole: more is not null && kind is not null), peak = Wave.ToDb(Meter.Peak(sound));
            // Milliseconds between the points found for -40 and -1. These are whole numbers, so
            // the multiplication must come first: at a rate of 48000, 480 samples give 10, but
            // dividing first would give 0.
            int attack = (Meter.Start(sound, -1) - Meter.Start(sound, -40)) * 1000 / Wave.Rate;
            string line = FormattableString.Invariant(
                $"{name,-18}{sound.Seconds,6:0.00} s{loudness,7:0.0} LUFS{peak,7:0.0} dB peak{attack,6} ms attack{Meter.Brightness(sound),6:0} Hz");
            // A scene has no kind; the comparison with null is false, so its length is never
            // reported.
            if (sound.Seconds > kind?.Longest)
                line += $"  <-- longer than {kind.Longest} s";
            double lost = Meter.LossOnSmallSpeakers(sound);
            // The pattern fails for null as well as for deep kinds, so neither scenes nor deep
            // sounds are marked.
            if (lost > MostLost && kind is { Deep: false })
                line += FormattableString.Invariant($"  <-- loses {lost:0.0} dB on small speakers");
            // 0 dB is full scale, so a peak of exactly 0 still passes.
            if (peak > 0)
                line += "  <-- clips";
            lock (report)
                report[name] = more is null ? line : $"{line}\n{more}";
        }
    }
}
