using System.Globalization;
using System.Linq;
using System.Numerics;
using Lumbrel.Content.Sounds;
using Zorlane.Engine.Media;

namespace Lumbrel.Content.Listen;

/// <summary>Mixes a moment of the game as the game would, to find out whether everything is heard and nothing clips.</summary>
internal sealed class Mixdown
{
    private const double MusicVolume = -6.25;   // the game's default, in decibels

    private readonly Studio _studio;
    private readonly Dictionary<string, (ClipSettings Clip, Wave[] Sounds)> _clips = [];
    private readonly Dictionary<string, List<(double Start, Wave Wave)>> _plays = [];
    private readonly Dice _dice = new(1);

    private Mixdown(Studio studio) => _studio = studio;

    /// <param name="file">"music puzzle-1 6" lays 6 seconds of music down; "0.5 land 30 0.2" asks for a sound 30 times within 0.2 s.</param>
    /// <returns>The mix, and a text that says how often each sound played and how far it stands out.</returns>
    public static (Wave Mix, string Account) Mix(Studio studio, string file) => new Mixdown(studio).Mix(file);

    private (Wave Mix, string Account) Mix(string file)
    {
        var mix = new Wave(0);
        foreach (string line in File.ReadLines(file))
        {
            string[] words = line.Split('#')[0].Split(' ', StringSplitOptions.RemoveEmptyEntries);
            double Number(int i, double otherwise) => i < words.Length ? double.Parse(words[i], CultureInfo.InvariantCulture) : otherwise;
            if (words is ["music", ..])
            {
                mix = new Wave((int)(Number(2, 5) * Wave.Rate));
                mix.Add(_studio.ReadScore(_studio.PathOf($"Music/{words[1]}.score")).Play(_studio), 0, Wave.Pan(Wave.FromDb(MusicVolume), 0));
            }
            for (int i = 0; words is [_, _, ..] and not ["music", ..] && i < Number(2, 1); i++)
                Request(words[1], Number(0, 0) + i * Number(3, 0) / Number(2, 1));
        }
        var parts = _plays.ToDictionary(plays => plays.Key, plays => Lay(plays.Value, mix.Length));
        foreach (var part in parts.Values)
            mix.Add(part, 0, Vector2.One);
        string account = string.Join("\n", parts.Select(part =>
            $"    {part.Key}: played {_plays[part.Key].Count} times, {_plays[part.Key].Average(play => StandsOut(part.Value, mix, play.Start)):0} dB above the rest"));
        return (mix, account);
    }

    /// <summary>Plays a sound or drops it, by the rules of the game's ZoSoundManager.</summary>
    private void Request(string name, double time)
    {
        if (!_clips.TryGetValue(name, out var clip))
            _clips[name] = clip = Load(name);
        var (settings, sounds) = clip;
        var earlier = _plays.TryGetValue(name, out var plays) ? plays : _plays[name] = [];
        time += settings.StartDelay;
        int sounding = earlier.Count(play => time - play.Start < play.Wave.Seconds && ZoAudioClip.IsCounted((float)(time - play.Start), (float)settings.SimultaneousPlayTime));
        if (settings.MaxPlays > 0 && sounding >= settings.MaxPlays)
            return;
        int choice = settings.PlayRandomAudioClip ? (int)(_dice.Next() * sounds.Length) : settings.UsesMelodicNotes ? earlier.Count % sounds.Length : 0;
        var sound = sounds[choice].Cut(0, sounds[choice].Length);
        sound.Amplify(Math.Min(1, settings.Volume * (settings.VolumeMod ? 0.7 + 0.6 * _dice.Next() : 1)));
        earlier.Add((time, sound));
    }

    /// <summary>A recipe's files, or those of one member of a family, as match-5.</summary>
    private (ClipSettings Clip, Wave[] Sounds) Load(string name)
    {
        string file = _studio.PathOf($"Sounds/{name}.json");
        if (!File.Exists(file))
            file = _studio.PathOf($"Sounds/{name[..name.LastIndexOf('-')]}.json");
        var takes = _studio.Render(file).Where(take => $"{take.Name}-".StartsWith(name + "-", StringComparison.Ordinal));
        return (_studio.ReadRecipe(file).Clip, takes.Select(take => take.Wave).ToArray());
    }

    private static Wave Lay(List<(double Start, Wave Wave)> plays, int length)
    {
        var sound = new Wave(length);
        foreach (var play in plays)
            sound.Add(play.Wave, (int)(play.Start * Wave.Rate), Vector2.One);
        return sound;
    }

    /// <summary>Decibels between a sound and all others in the third of an octave where it is clearest. A sound with less than 3 is drowned.</summary>
    private static double StandsOut(Wave sound, Wave mix, double start)
    {
        const int Size = 4096;
        int from = Math.Min((int)(start * Wave.Rate), mix.Length - Size);
        var rest = mix.Cut(from, from + Size);
        rest.Add(sound.Cut(from, from + Size), 0, -Vector2.One);
        double[] own = Spectrum.At(sound, from + Size / 2, Size), others = Spectrum.At(rest, Size / 2, Size);
        double clearest = double.MinValue, loudest = own.Max();
        for (double hz = 100; hz < 12000; hz *= 1.26)
        {
            var third = (int)(hz * Size / Wave.Rate)..((int)(hz * 1.26 * Size / Wave.Rate) + 1);
            if (own[third].Sum() > loudest / 30)
                clearest = Math.Max(clearest, 10 * Math.Log10(own[third].Sum() / (others[third].Sum() + 1e-12)));
        }
        return clearest;
    }
}
