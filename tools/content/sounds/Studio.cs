using System.Collections.Concurrent;

namespace Lumbrel.Content.Sounds;

/// <summary>One finished file of a recipe.</summary>
/// <param name="Member">Its number in a family; 0 without one.</param>
internal sealed record Take(string Name, int Member, Wave Wave, Kind Kind);

/// <summary>A note of an instrument. Equal notes sound the same.</summary>
/// <param name="Hz">0 without a pitch.</param>
/// <param name="Force">From 0 to 1: how hard.</param>
/// <param name="Take">Changes the random numbers.</param>
internal readonly record struct Note(string Instrument, double Hz, double Seconds, double Force, int Take);

/// <summary>Turns the recipes below `Assets/` into sounds.</summary>
/// <param name="read">Returns the text of a file.</param>
internal sealed class Studio(string assets, Func<string, string> read)
{
    private readonly ConcurrentDictionary<string, (Recipe Recipe, double Gain)> _instruments = new();

    public const string PalettePath = "Sounds/palette.json";
    public const string InstrumentFolder = "Music/instruments/";

    /// <summary>Reads the files as they are now.</summary>
    public Studio(string assets)
        : this(assets, File.ReadAllText)
    {
    }

    public Palette Palette { get; } = Recipe.ReadPalette(Path.GetFullPath(PalettePath, assets), read(Path.GetFullPath(PalettePath, assets)));

    /// <summary>Returns a path as the system lists it, also on Windows.</summary>
    public string PathOf(string path) => Path.GetFullPath(path, assets);

    /// <exception cref="BrokenSourceException"/>
    public Recipe ReadRecipe(string file, int n = 0) => Recipe.Read(file, read(file), n);

    /// <exception cref="BrokenSourceException"/>
    public Score ReadScore(string file) => new(file, read(file));

    /// <summary>All files of a recipe: one, or one for each member and take ("match-3-a").</summary>
    /// <exception cref="BrokenSourceException"/>
    public IEnumerable<Take> Render(string file)
    {
        int[] family = ReadRecipe(file).Family ?? [0, 0];
        for (int n = family[0]; n <= family[1]; n++)
        {
            var recipe = ReadRecipe(file, n);
            var kind = Find(Palette.Kinds, recipe.Kind, file);
            for (int take = 0; take < recipe.Takes; take++)
            {
                string name = Path.GetFileNameWithoutExtension(file) + (n > 0 ? $"-{n}" : "") + (recipe.Takes > 1 ? $"-{(char)('a' + take)}" : "");
                var dry = Perform(recipe, file, kind.Longest + kind.Echo, 0, 0.5, 100 * n + take);
                var sent = new Wave(dry.Length);
                sent.Add(dry, 0, Wave.Pan(Wave.FromDb(kind.Room), 0));
                yield return new Take(name, n, Master.Finish(dry, sent, kind, recipe.Louder, Ending.Trimmed), kind);
            }
        }
    }

    /// <summary>One note of an instrument. All instruments are equally loud at the A below middle C, so that the levels in a score are comparable.</summary>
    public Wave Play(Note note)
    {
        var (recipe, gain) = Find(note.Instrument);
        var sound = Perform(recipe, FileOf(note.Instrument), note.Seconds + recipe.Release, note.Hz, note.Force, note.Take);
        sound.Amplify(gain);
        sound.FadeOut((int)(recipe.Release * Wave.Rate));
        return sound;
    }

    /// <summary>Returns how long an instrument plays a note of this length: some let every note ring.</summary>
    public double LengthOf(string instrument, double seconds)
    {
        var recipe = Find(instrument).Recipe;
        return recipe.Release == 0 ? Palette.Kinds[recipe.Kind].Longest : seconds;
    }

    public string FileOf(string instrument) => PathOf(InstrumentFolder + instrument + ".json");

    private (Recipe Recipe, double Gain) Find(string instrument) => _instruments.GetOrAdd(instrument, Tune);

    private (Recipe Recipe, double Gain) Tune(string instrument)
    {
        string file = FileOf(instrument);
        var recipe = ReadRecipe(file);
        double loudness = Meter.Loudness(Perform(recipe, file, 1, 220, 0.6, 0), whole: false);
        return (recipe, Wave.FromDb(Find(Palette.Kinds, recipe.Kind, file).Loudness + recipe.Louder - loudness));
    }

    private Wave Perform(Recipe recipe, string file, double seconds, double hz, double force, int take)
    {
        foreach (var layer in recipe.Layers)
            if (layer.Material is { } material)
                Find(Palette.Materials, material, file);
        var sound = new Wave((int)(seconds * Wave.Rate));
        for (int i = 0; i < recipe.Layers.Length; i++)
            recipe.Layers[i].Play(sound, Palette, hz, force, new Dice(10000 * recipe.Seed + 100 * take + i));
        return sound;
    }

    private static T Find<T>(Dictionary<string, T> entries, string name, string file) => entries.TryGetValue(name, out var entry) ? entry
        : throw BrokenSourceException.At($"\"{name}\"", file, $"the palette has no \"{name}\", only {string.Join(", ", entries.Keys)}");
}
