using System.Linq;
using System.Text;
using System.Text.Json;

namespace Lumbrel.Content.Fonts;

/// <summary>
/// Finds characters in templates, scenes, settings and configuration that are missing in a font. A player would see a gap.
/// </summary>
internal sealed class TextStep : IStep
{
    /// <summary>Whether this kind of file may contain texts for players.</summary>
    public static bool HasTexts(ContentFile file) => Path.GetExtension(file.Path) is ".prefab" or ".host" or ".settings" or ".zoconfig";

    public void Plan(Workshop workshop)
    {
        ContentFile[] fonts = [.. workshop.AuthoredIn("", ".font")];
        foreach (var file in workshop.Authored.Where(HasTexts))
            workshop.Add(new Job(this, [file, .. fonts], made => Check(file, fonts, made)));
    }

    private static void Check(ContentFile file, ContentFile[] fonts, JobOutput made)
    {
        byte[] text = file.ReadBytes();
        if (Ascii.IsValid(text) && text.AsSpan().IndexOf("\\u"u8) < 0)
            return;

        var known = fonts.Select(font => (font.Path, FontSource.Read(font).Characters)).ToList();
        foreach (var value in file.ReadValues().Where(static value => value.Kind == JsonValueKind.String))
            foreach (var character in value.Text.EnumerateRunes().Distinct())
                foreach (var (font, characters) in known)
                    if (character.Value >= ' ' && !characters.Contains(character.Value))
                        made.Fault(file, value.Line, "", $"{font} has no \"{character}\" (U+{character.Value:X4}); add it there or write something else");
    }
}
