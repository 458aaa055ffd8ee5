using System.Numerics;
using System.Text.Json;

namespace Zorlane.Host;

/// <summary>
/// Characters as a distance field, sharp at every size. The content build writes this description to the font's own path;
/// lengths are pixels of the page:
/// <code>
/// { "page": "Fonts/roboto-bold.png",         // 8 bits of grey: 128 on the outline, more inside, 0 and 255 "spread" pixels away
///   "size": 64, "spread": 10,                // the font's size on the page
///   "ascent": 59.4, "descent": 15.6,         // of a line, both positive
///   "bold": "Fonts/roboto-black.font",       // for bold words of a rich text; may be missing
///   "glyphs": [65, 10, 10, 62, 66, -9, 56, 43.4, …],  // character, x, y, width and height on the page, left and top relative to the pen (y up), advance
///   "kerning": [65, 86, -2.5, …] }           // first character, second character, change of their distance
/// </code>
/// </summary>
public sealed class Font : Asset
{
    /// <summary>The font of texts that name none.</summary>
    internal const string Usual = "Assets/Fonts/roboto-bold.font";

    private const int NumbersPerGlyph = 8;
    private const int NumbersPerPair = 3;

    private readonly Dictionary<int, Glyph> _glyphs = [];
    private readonly Dictionary<long, float> _kerning = [];

    private Font(Texture page) => Page = page;

    internal Texture Page { get; }

    internal Font? Bold { get; private init; }

    /// <summary>Height above the baseline, as a share of the font's size.</summary>
    internal float Ascent { get; private init; }

    internal float Descent { get; private init; }

    internal bool TryFind(int character, out Glyph glyph) => _glyphs.TryGetValue(character, out glyph);

    internal float Kern(int first, int second) => _kerning.GetValueOrDefault(PairOf(first, second));

    internal static Font? Read(AssetSource source)
    {
        using var document = JsonDocument.Parse(source.Bytes);
        var form = document.RootElement;
        if (source.Load<Texture>(form.GetProperty("page").GetString()!, 0, "page") is not { } page)
            return null;

        float size = form.GetProperty("size").GetSingle();
        var font = new Font(page)
        {
            Ascent = form.GetProperty("ascent").GetSingle() / size,
            Descent = form.GetProperty("descent").GetSingle() / size,
            Bold = form.TryGetProperty("bold", out var bold) ? source.Load<Font>(bold.GetString()!, 0, "bold") : null,
        };
        var pageSize = new Vector2(page.Width, page.Height);
        foreach (float[] of in Split(form.GetProperty("glyphs"), NumbersPerGlyph))
        {
            Vector2 at = new(of[1], of[2]), box = new(of[3], of[4]);
            var upperLeft = new Vector2(of[5], of[6]) / size;
            var low = upperLeft - new Vector2(0, box.Y / size);
            font._glyphs[(int)of[0]] = new Glyph(low, low + box / size, at / pageSize, (at + box) / pageSize, of[7] / size);
        }
        foreach (float[] of in Split(form.GetProperty("kerning"), NumbersPerPair))
            font._kerning[PairOf((int)of[0], (int)of[1])] = of[2] / size;
        return font;
    }

    private static long PairOf(int first, int second) => (long)first << 32 | (uint)second;

    /// <summary>Splits the list into groups. Each overwrites the previous one in the same array.</summary>
    private static IEnumerable<float[]> Split(JsonElement numbers, int count)
    {
        var group = new float[count];
        int filled = 0;
        foreach (var number in numbers.EnumerateArray())
        {
            group[filled++] = number.GetSingle();
            if (filled < count)
                continue;
            yield return group;
            filled = 0;
        }
    }
}
