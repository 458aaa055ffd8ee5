using System.Text.Json;

namespace Lumbrel.Content.Fonts;

/// <summary>
/// What an author writes for a font: the file of the fonts' package, its characters ("a-z" is a range, anything else a
/// list), the font that bold words of a rich text take, and the outlines of signs that the file lacks, in thousandths of the
/// font's size from the line that letters stand on.
/// </summary>
internal sealed record FontSource(string File, string? Bold, SortedSet<int> Characters, Dictionary<int, string> Drawn)
{
    public static FontSource Read(ContentFile file)
    {
        using JsonDocument document = JsonDocument.Parse(file.ReadText(), new JsonDocumentOptions { CommentHandling = JsonCommentHandling.Skip, AllowTrailingCommas = true });
        var characters = new SortedSet<int>();
        foreach (JsonElement entry in document.RootElement.GetProperty("characters").EnumerateArray())
        {
            string text = entry.GetString()!;
            if (text is [char first, '-', char last])
                for (int character = first; character <= last; character++)
                    characters.Add(character);
            else
                foreach (var rune in text.EnumerateRunes())
                    characters.Add(rune.Value);
        }
        var drawn = new Dictionary<int, string>();
        if (document.RootElement.TryGetProperty("drawn", out JsonElement signs))
        {
            foreach (JsonProperty sign in signs.EnumerateObject())
                drawn[char.ConvertToUtf32(sign.Name, 0)] = sign.Value.GetString()!;
        }
        characters.UnionWith(drawn.Keys);
        string? bold = document.RootElement.TryGetProperty("bold", out JsonElement other) ? other.GetString() : null;
        return new FontSource(document.RootElement.GetProperty("file").GetString()!, bold, characters, drawn);
    }
}
