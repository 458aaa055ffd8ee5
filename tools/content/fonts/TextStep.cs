using System.Linq;
using System.Text;
using System.Text.Json;
using Zorlane.Host;

namespace Lumbrel.Content.Fonts;

/// <summary>Looks for characters in templates, scenes, settings and configuration that a font lacks: a player would see a gap.</summary>
internal sealed class TextStep : IStep
{
    private static readonly string[] _withTexts = [".prefab", ".host", ".settings", ".zoconfig"];

    public void Plan(Workshop workshop)
    {
        ContentFile[] fonts = [.. workshop.AuthoredIn("", ".font")];
        foreach (ContentFile file in workshop.Authored.Where(file => _withTexts.Contains(Path.GetExtension(file.Path))))
            workshop.Add(new Job(this, [file, .. fonts], made => Check(file, fonts, made)));
    }

    private static void Check(ContentFile file, ContentFile[] fonts, JobOutput made)
    {
        byte[] text = file.ReadBytes();
        if (Ascii.IsValid(text) && text.AsSpan().IndexOf("\\u"u8) < 0)
            return;

        var known = fonts.Select(font => (font.Path, FontSource.Read(font).Characters)).ToList();
        var reader = new Utf8JsonReader(text.AsSpan(text.AsSpan().StartsWith(Encoding.UTF8.Preamble) ? 3 : 0), new JsonReaderOptions { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true });
        try
        {
            while (reader.Read())
                if (reader.TokenType == JsonTokenType.String)
                    CheckText(reader.GetString()!, text.AsSpan(0, (int)reader.TokenStartIndex).Count((byte)'\n') + 1);
        }
        catch (JsonException)
        {
            // Whoever reads the file says what is wrong with it.
        }

        void CheckText(string value, int line)
        {
            foreach (Rune character in value.EnumerateRunes().Distinct())
                foreach (var (font, characters) in known)
                    if (character.Value >= ' ' && !characters.Contains(character.Value))
                        made.Fault(new ContentFault(file.Path, line, "", $"{font} has no \"{character}\" (U+{character.Value:X4}); add it there or write something else"));
        }
    }
}
