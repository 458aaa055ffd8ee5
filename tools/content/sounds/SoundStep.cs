using System.Linq;
using System.Numerics;
using System.Runtime.InteropServices;
using Zorlane.Host;

namespace Lumbrel.Content.Sounds;

/// <summary>
/// Plays the recipes and scores and packs them as the host reads them: `Sounds/pop.json` becomes the clip
/// `Sounds/pop.settings` with the sounds that it chooses from, `Music/menu.score` becomes `Music/menu.sound`.
/// </summary>
internal sealed class SoundStep(string assets) : IStep
{
    /// <summary>Share of the power below which a difference between left and right is inaudible. Such sounds are packed in mono.</summary>
    private const double AudibleWidth = 0.05;

    public void Plan(Workshop workshop)
    {
        ContentFile[] palette = [.. workshop.AuthoredIn(Studio.PalettePath)];
        ContentFile[] instruments = [.. workshop.AuthoredIn(Studio.InstrumentFolder, ".json")];

        // Music first, since a piece takes longest. Instruments that no score uses are checked, too.
        foreach (var score in workshop.AuthoredIn("Music/", ".score"))
        {
            string text = score.ReadText();
            Add([score, .. palette, .. instruments.Where(instrument => text.Contains(instrument.Name, StringComparison.Ordinal))], (studio, made) => Play(score, studio, made));
        }
        foreach (var recipe in workshop.AuthoredIn("Sounds/", ".json").Except(palette))
            Add([recipe, .. palette], (studio, made) => Render(recipe, studio, made));
        if (instruments.Length > 0)
            Add([.. instruments, .. palette], (studio, _) => instruments.ToList().ForEach(instrument => studio.ReadRecipe(instrument.FullPath)));

        void Add(ContentFile[] inputs, Action<Studio, JobOutput> make) => workshop.Add(new Job(this, inputs, made => Guard(inputs, make, made)) { Settings = _codec.Value });
    }

    /// <summary>Hash of a packed test tone. It changes with the host's codec, and then all sounds are packed anew.</summary>
    private static readonly Lazy<string> _codec = new(() => ContentFile.HashOf(SoundFile.Write([.. Enumerable.Range(0, 960).Select(i => MathF.Sin(i / 20f) / 2)], 1)));

    private void Guard(ContentFile[] inputs, Action<Studio, JobOutput> make, JobOutput made)
    {
        try
        {
            make(new Studio(assets, Read), made);
        }
        catch (BrokenSourceException broken)
        {
            made.Fault(inputs.First(input => input.FullPath == broken.File), broken.Line, broken.Place, broken.Message);
        }

        string Read(string path) => inputs.FirstOrDefault(input => input.FullPath == path)?.ReadText() ?? throw new FileNotFoundException($"there is no {path}");
    }

    private static void Play(ContentFile file, Studio studio, JobOutput made)
    {
        var score = studio.ReadScore(file.FullPath);
        made.Keep($"Music/{file.Name}.sound", Pack(score.Play(studio), channels: 2, score.Loops));
    }

    private static void Render(ContentFile file, Studio studio, JobOutput made)
    {
        var clip = studio.ReadRecipe(file.FullPath).Clip;
        Take[] takes = [.. studio.Render(file.FullPath)];
        int channels = takes.Any(take => IsWide(take.Wave)) ? 2 : 1;
        foreach (var take in takes)
        {
            if (take.Wave.Seconds > take.Kind.Longest)
                made.Fault(file, 1, take.Name, $"lasts {take.Wave.Seconds:0.00} s, its kind may last {take.Kind.Longest} s");
            made.Keep($"Sounds/{take.Name}.sound", Pack(take.Wave, channels, loops: false));
        }

        // Notes of one melody are one clip, which steps through them; the members of any other family are chosen by name.
        foreach (var member in takes.GroupBy(take => clip.UsesMelodicNotes ? 0 : take.Member))
            made.Keep($"Sounds/{file.Name}{(member.Key > 0 ? $"-{member.Key}" : "")}.settings", clip.ToAsset(member.Select(take => $"Sounds/{take.Name}.sound")));
    }

    private static bool IsWide(Wave sound)
    {
        double middle = 0, side = 0;
        for (int i = 0; i < sound.Length; i++)
        {
            middle += Math.Pow(sound[i].X + sound[i].Y, 2);
            side += Math.Pow(sound[i].X - sound[i].Y, 2);
        }
        return side > AudibleWidth * (middle + side);
    }

    private static byte[] Pack(Wave sound, int channels, bool loops)
    {
        if (channels == 2)
            return SoundFile.Write(MemoryMarshal.Cast<Vector2, float>(sound.Samples), channels, loops);
        float[] middle = new float[sound.Length];
        for (int i = 0; i < middle.Length; i++)
            middle[i] = (sound[i].X + sound[i].Y) / 2;
        return SoundFile.Write(middle, channels, loops);
    }
}
