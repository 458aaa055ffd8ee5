/*
 * Rebuilds the sound of a match from a list of plays, saves it as WAV and prints how each clip
 * stands in it. The constructor reads the list; Mix then lays the music, renders the recipes of
 * the effects into _parts, and adds each play. Everything after that, the peaks as well as the
 * measures, looks up _parts by the name of a play, so Render must come first. Music and effects
 * stay apart until both are complete, because each is measured by itself. Loudness over time is
 * compared through arrays of power, with one value for each hundredth of a second.
 */
using System.Globalization;
using System.Linq;
using System.Numerics;
using Lumbrel.Content.Sounds;

namespace Lumbrel.Content.Listen;

/// <summary>
/// Mixes a match again from the recipes as they are now, and measures how each sound stands among the others. The list of what
/// played comes from `film --sound`, so a changed recipe can be judged without playing the match once more.
/// </summary>
internal sealed class RecordedMatch
{
    /// <summary>
    /// Samples in a hundredth of a second, the step of all arrays of power.
    /// </summary>
    private const int Block = Wave.Rate / 100;
    private const int Moment = 40, Instant = 10;    // blocks: 0.4 and 0.1 seconds

    private const int PeaksToList = 5;
    /// <summary>
    /// A clip is marked only if it exceeds both: more than 20 plays a minute, and louder than -24
    /// LUFS by itself.
    /// </summary>
    private const double OftenAMinute = 20, LoudestOften = -24;

    private readonly Studio _studio;
    private readonly List<Play> _plays = [];
    private readonly Dictionary<string, Part> _parts = [];
    private readonly double _seconds;

    /// <param name="Start">Seconds; less than 0 for music that played before the recording.</param>
    private sealed record Play(double Start, string Name, double Volume, double Pitch);

    /// <summary>A sound file of the game with its measures.</summary>
    private sealed record Part(string Clip, Wave Wave, double[] Power)
    {
        /// <summary>
        /// Measured once at full volume; Describe adds the volume of each play in decibels.
        /// </summary>
        public double Loudness { get; } = Loudest(Power, Moment).Loudness;
    }

    private RecordedMatch(Studio studio, string file)
    {
        _studio = studio;
        // A line holds start, name, volume and pitch, such as "12.5 land 0.8 1". A line such as
        // "90 end" gives the length instead, so no sound can be called "end".
        foreach (string line in File.ReadLines(file))
        {
            string[] words = line.Split(' ');
            double Number(int i) => double.Parse(words[i], CultureInfo.InvariantCulture);
            if (words[1] == "end")
                _seconds = Number(0);
            else
                _plays.Add(new Play(Number(0), words[1], Number(2), Number(3)));
        }
    }

    /// <summary>Writes the mix into a folder and the measures to the console.</summary>
    public static void Mix(string assets, string folder, string file)
    {
        var match = new RecordedMatch(new Studio(assets), file);
        Directory.CreateDirectory(folder);
        match.Mix(Path.Combine(folder, Path.GetFileNameWithoutExtension(file)));
    }

    private void Mix(string target)
    {
        var music = new Wave((int)(_seconds * Wave.Rate));
        // A play is music if a score of its name exists; all others need a recipe.
        var scores = _plays.FindAll(play => File.Exists(ScoreOf(play.Name)));
        // Each score sounds until the next one starts, and the last until the end, so the list
        // must be in order of time.
        for (int i = 0; i < scores.Count; i++)
            AddMusic(music, scores[i], i + 1 < scores.Count ? scores[i + 1].Start : _seconds);

        var effects = new Wave(music.Length);
        var plays = _plays.Except(scores).ToList();
        // One recipe gives all its takes at once, so each is rendered only once, however many
        // names lead to it.
        foreach (string recipe in plays.Select(play => RecipeOf(play.Name)).Distinct())
            Render(recipe);
        foreach (var play in plays)
            Add(effects, play);
        var all = new Wave(music.Length);
        all.Add(music, 0, Vector2.One);
        all.Add(effects, 0, Vector2.One);
        all.Save(target + ".wav");

        Console.WriteLine($"{Path.GetFileName(target)}: {_seconds:0} s, all {Meter.Loudness(all, whole: true):0.0} LUFS, effects {Meter.Loudness(effects, whole: true):0.0}, "
            + $"music {Meter.Loudness(music, whole: true):0.0}, peak {Wave.ToDb(Meter.Peak(all)):0.0} dB");
        PrintPeaks(all, plays);
        Console.WriteLine($"{"",-18}a minute  share  alone  in play  above the rest");
        double[] power = Meter.Power(all, Block);
        double whole = plays.Sum(PowerOf);
        // The pairs are sorted by loudness in play first, so the clip heard in the loudest moments
        // is printed at the top.
        foreach (var clip in plays.GroupBy(play => _parts[play.Name].Clip).Select(clip => Describe(clip.Key, [.. clip], power, whole)).OrderDescending())
            Console.WriteLine(clip.Line);
    }

    /// <summary>Lists the highest peaks of different seconds, and the sounds that make them with their share of the peak.</summary>
    private void PrintPeaks(Wave all, List<Play> plays)
    {
        // Takes one peak from each second, so that one loud sound can't fill the list. The
        // division rounds down, so a last second that is incomplete is left out.
        var highest = Enumerable.Range(0, all.Length / Wave.Rate).Select(second => Enumerable.Range(second * Wave.Rate, Wave.Rate).MaxBy(i => Meter.Top(all[i])));
        foreach (int i in highest.OrderByDescending(i => Meter.Top(all[i])).Take(PeaksToList))
        {
            // Compares the sounds on the side where the peak is higher, since the shares of the
            // other side would say little about it.
            var ear = Math.Abs(all[i].X) > Math.Abs(all[i].Y) ? Vector2.UnitX : Vector2.UnitY;
            // A sound that adds 0.4 where the mix is at 0.8 has 50%. One that pulls the other way
            // has a negative share and is dropped below. Music isn't among the plays, so the
            // shares need not add up to 100%.
            var shares = plays.Select(play => (play.Name, Share: Vector2.Dot(SampleOf(play, i), ear) / Vector2.Dot(all[i], ear)));
            Console.WriteLine($"    {Wave.ToDb(Meter.Top(all[i])),5:0.0} dB at {(double)i / Wave.Rate:0.00} s: "
                + string.Join(", ", shares.Where(part => part.Share > 0.05).OrderByDescending(part => part.Share).Select(part => FormattableString.Invariant($"{part.Name} {part.Share:0%}"))));
        }
    }

    /// <summary>
    /// Power grows with the square of the volume: at 0.5 a play has a quarter of the power.
    /// </summary>
    private double PowerOf(Play play) => play.Volume * play.Volume * _parts[play.Name].Power.Sum();

    /// <param name="whole">Power of all effects, of which the sound has its share.</param>
    private (double Loudness, string Line) Describe(string clip, List<Play> plays, double[] all, double whole)
    {
        double often = plays.Count * 60 / _seconds;
        // Multiplying by a volume means adding decibels; 0.5 takes away about 6.
        double alone = Middle(plays.Select(play => _parts[play.Name].Loudness + Wave.ToDb(play.Volume)));
        double among = Middle(plays.Select(play => InPlay(play, all)));
        double above = Middle(plays.Select(play => AboveTheRest(play, all)));
        string line = FormattableString.Invariant($"{clip,-18}{often,8:0.0}{plays.Sum(PowerOf) / whole,7:0%}{alone,7:0.0}{among,9:0.0}{above,16:0.0}");
        if (often > OftenAMinute && alone > LoudestOften)
            line += "  <-- too loud for so often";
        // Times 60 and rounded, a start becomes the number of a frame: 1.000 and 1.005 seconds
        // both give 60. Three equal plays in one frame count as one case.
        int doubled = plays.GroupBy(play => (play.Name, play.Pitch, Math.Round(play.Start * 60))).Count(same => same.Count() > 1);
        return (among, doubled > 0 ? $"{line}  <-- {doubled} times twice in a frame" : line);
    }

    /// <summary>Loudness of the whole mix while a sound is loudest.</summary>
    private double InPlay(Play play, double[] all)
    {
        // The start in blocks plus the loudest place within the sound: a play at 2.5 s whose
        // loudest moment begins at block 20 is measured from block 270.
        int from = (int)(play.Start * Wave.Rate / Block) + Loudest(_parts[play.Name].Power, Moment).From;
        return Meter.ToLufs(all.Skip(from).Take(Moment).Sum() / (Moment * Block));
    }

    /// <summary>Decibels between a sound and all others in the sound's loudest tenth of a second.</summary>
    private double AboveTheRest(Play play, double[] all)
    {
        double[] power = _parts[play.Name].Power;
        int from = Loudest(power, Instant).From;
        double own = play.Volume * play.Volume * power.Skip(from).Take(Instant).Sum();
        double both = all.Skip((int)(play.Start * Wave.Rate / Block) + from).Take(Instant).Sum();
        // The rest is the mix less the sound: with 4 of its own and 6 in all, 4 / 2 gives about 3
        // dB. Waves can cancel each other, so that the mix has less power than the sound; the
        // lower limit keeps the logarithm valid then and holds the result to 30 dB.
        return 10 * Math.Log10(own / Math.Max(both - own, 0.001 * own));
    }

    private static (double Loudness, int From) Loudest(double[] power, int blocks)
    {
        // Starts below zero so that even a silent sound sets a result. Of equal places the
        // earliest wins.
        var best = (Power: -1.0, From: 0);
        // The test for i == 0 lets a sound shorter than the window be measured once. Its sum is
        // still divided by the whole window, as if silence followed.
        for (int i = 0; i == 0 || i <= power.Length - blocks; i++)
        {
            double sum = power.Skip(i).Take(blocks).Sum();
            if (sum > best.Power)
                best = (sum, i);
        }
        return (Meter.ToLufs(best.Power / (blocks * Block)), best.From);
    }

    private static double Middle(IEnumerable<double> values)
    {
        double[] sorted = [.. values.Order()];
        // With an even count this is the upper of the two in the middle: 3 for 1, 2, 3, 4. An
        // empty list would throw, but the groups that Describe gets hold at least one play.
        return sorted[sorted.Length / 2];
    }

    private void AddMusic(Wave music, Play play, double end)
    {
        var score = _studio.ReadScore(ScoreOf(play.Name));
        var piece = score.Play(_studio);
        piece.Amplify(play.Volume);
        // Lays the piece again and again until the end. One of 10 s that started at -12 is over
        // before the recording begins and is skipped; the next round, at -2, is laid at 0 from its
        // third second on.
        for (double at = play.Start; at < end; at += piece.Seconds)
        {
            int from = (int)(Math.Max(-at, 0) * Wave.Rate), to = Math.Min(piece.Length, (int)((end - at) * Wave.Rate));
            if (to > from)
                music.Add(piece.Cut(from, to), (int)(Math.Max(at, 0) * Wave.Rate), Vector2.One);
            if (!score.Loops)
                break;
        }
    }

    private void Render(string recipe)
    {
        bool isMelody = _studio.ReadRecipe(recipe).Clip.UsesMelodicNotes;
        foreach (var take in _studio.Render(recipe))
        {
            // Members of a family are listed apart, as match-5, but the notes of a melody share
            // one line under the name of the recipe.
            string clip = Path.GetFileNameWithoutExtension(recipe) + (take.Member > 0 && !isMelody ? $"-{take.Member}" : "");
            _parts[take.Name] = new Part(clip, take.Wave, Meter.Power(take.Wave, Block));
        }
    }

    private void Add(Wave mix, Play play)
    {
        // A higher pitch makes a sound shorter: at 2 it takes half the samples. What goes beyond
        // the end of the match is cut off.
        int start = StartOf(play), end = Math.Min(mix.Length, start + (int)(_parts[play.Name].Wave.Length / play.Pitch));
        for (int i = start; i < end; i++)
            mix[i] += SampleOf(play, i);
    }

    private static int StartOf(Play play) => (int)(play.Start * Wave.Rate);

    /// <summary>Returns what a play adds to a sample of the match.</summary>
    private Vector2 SampleOf(Play play, int i)
    {
        var sound = _parts[play.Name].Wave;
        // The pitch is the step through the sound: at 1.5, the tenth sample after the start reads
        // position 15.
        double at = (i - StartOf(play)) * play.Pitch;
        // Between two samples the value is blended, so position 2.25 takes three quarters of
        // sample 2 and a quarter of sample 3. The last sample has no successor and counts as
        // outside. Zero outside the sound lets PrintPeaks ask any play about any sample.
        return at < 0 || at >= sound.Length - 1 ? Vector2.Zero
            : (float)play.Volume * Vector2.Lerp(sound[(int)at], sound[(int)at + 1], (float)(at % 1));
    }

    private string ScoreOf(string name) => _studio.PathOf($"Music/{name}.score");

    /// <summary>The recipe of "match-5-a" is match.json.</summary>
    private string RecipeOf(string name)
    {
        // Drops the last part until a recipe exists: match-5-a, match-5, match. A name without any
        // recipe throws once no hyphen is left.
        while (!File.Exists(_studio.PathOf($"Sounds/{name}.json")))
            name = name[..name.LastIndexOf('-')];
        return _studio.PathOf($"Sounds/{name}.json");
    }
}
