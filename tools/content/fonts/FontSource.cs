using System.Linq;
using Zorlane.Host;

namespace Lumbrel.Content.Fonts;

/// <summary>
/// An authored font: the file in the fonts' package, its characters ("a-z" is a range, anything else a list), the font for bold
/// words of a rich text, and the outlines of signs that are missing in the file, in thousandths of the font's size from the
/// baseline.
/// </summary>
internal sealed record FontSource(string File, string? Bold, SortedSet<int> Characters, Dictionary<int, string> Drawn)
{
    public static FontSource Read(ContentFile file)
    {
        var form = Node.Read(file.ReadBytes());
        var characters = new SortedSet<int>();
        foreach (var entry in form["characters"]!.Items)
        {
            if (entry.Text is [char first, '-', char last])
            {
                for (int character = first; character <= last; character++)
                    characters.Add(character);
            }
            else
                characters.UnionWith(entry.Text.EnumerateRunes().Select(static rune => rune.Value));
        }
        var drawn = new Dictionary<int, string>();
        foreach (var (sign, outline) in form["drawn"]?.Members ?? [])
            drawn[char.ConvertToUtf32(sign, 0)] = outline.Text;
        characters.UnionWith(drawn.Keys);
        return new FontSource(form["file"]!.Text, form["bold"]?.Text, characters, drawn);
    }
}
