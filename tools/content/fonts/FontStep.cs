using System.Globalization;
using System.Linq;
using System.Text;
using Lumbrel.Content.Pages;
using SkiaSharp;
using Zorlane.Host;

namespace Lumbrel.Content.Fonts;

/// <summary>
/// Converts each `.font` to a page of distance fields with widths and kerning. So the game draws text of any size, with outline
/// or shadow, from one texture, and ships no font library.
/// </summary>
internal sealed class FontStep(string fontsFolder) : IStep
{
    private const int Size = 64;
    private const int Spread = 10;

    /// <summary>The factor by which glyphs are measured larger than on the page.</summary>
    private const int Detail = 4;

    public void Plan(Workshop workshop)
    {
        foreach (var source in workshop.AuthoredIn("", ".font"))
        {
            string file = Path.Combine(fontsFolder, FontSource.Read(source).File);
            if (File.Exists(file))
                workshop.Add(new Job(this, [source, ContentFile.Authored(fontsFolder, file)], made => Make(source, file, made)));
            else
                workshop.Add(new Job(this, [source], made => made.Fault(source, 1, "file", $"the fonts' package has no \"{Path.GetFileName(file)}\"")));
        }
    }

    private static void Make(ContentFile source, string file, JobOutput made)
    {
        var wanted = FontSource.Read(source);
        using var typeface = SKTypeface.FromFile(file);
        using var font = new SKFont(typeface, Size * Detail) { Hinting = SKFontHinting.None, Subpixel = true, LinearMetrics = true };
        foreach (int character in wanted.Characters)
            if (font.GetGlyph(character) == 0 && !wanted.Drawn.ContainsKey(character))
                made.Fault(source, 1, "characters", $"\"{char.ConvertFromUtf32(character)}\" (U+{character:X4}) isn't in {wanted.File}");

        Glyph[] glyphs = [.. wanted.Characters.AsParallel().AsOrdered().Select(character => Draw(font, character, wanted.Drawn.GetValueOrDefault(character)))];
        Glyph[] sorted = [.. glyphs.OrderByDescending(glyph => glyph.Height).ThenByDescending(glyph => glyph.Width)];
        var (width, heights, places) = Packer.Pack([.. sorted.Select(glyph => (glyph.Width + 1, glyph.Height + 1))], largest: PngReader.MostPixels);
        if (heights.Count > 1)
            throw new InvalidDataException("too many characters for one page");
        byte[] page = new byte[width * heights[0]];
        for (int i = 0; i < sorted.Length; i++)
            sorted[i].Place(page, width, places[i].X, places[i].Y);

        string pagePath = Path.ChangeExtension(source.Path, ".png");
        made.Keep(pagePath, PngWriter.Encode(page, new SKImageInfo(width, heights[0], SKColorType.Gray8, SKAlphaType.Opaque)));
        made.Keep(source.Path, Encoding.UTF8.GetBytes(Describe(pagePath, wanted, font.Metrics, glyphs, Kerning.Find(File.ReadAllBytes(file), wanted.Characters))));
    }

    /// <summary>Returns the font in the format that the host reads.</summary>
    private static string Describe(string page, FontSource wanted, SKFontMetrics metrics, Glyph[] glyphs, List<(int First, int Second, float Change)> kerning)
    {
        var text = new StringBuilder();
        text.Append(CultureInfo.InvariantCulture, $"{{ \"page\": \"{page}\", \"size\": {Size}, \"spread\": {Spread}, \"ascent\": {-metrics.Ascent / Detail:0.##}, \"descent\": {metrics.Descent / Detail:0.##},\n");
        if (wanted.Bold is not null)
            text.Append(CultureInfo.InvariantCulture, $"\"bold\": \"{wanted.Bold}\",\n");
        text.Append("\"glyphs\": [").AppendJoin(",\n", glyphs.Select(glyph => glyph.Describe())).Append("],\n\"kerning\": [");
        text.AppendJoin(",\n", kerning.Select(pair => string.Create(CultureInfo.InvariantCulture, $"{pair.First},{pair.Second},{pair.Change * Size:0.##}")));
        return text.Append("] }").ToString();
    }

    private static Glyph Draw(SKFont font, int character, string? drawn)
    {
        ushort index = font.GetGlyph(character);
        using var outline = drawn is null ? font.GetGlyphPath(index)
            : SKPath.ParseSvgPathData(drawn) ?? throw new InvalidDataException($"\"{drawn}\" is no outline");
        if (drawn is not null)
            outline?.Transform(SKMatrix.CreateScale(Size * Detail / 1000f, Size * Detail / 1000f));

        // One of our own signs is as wide as its drawing, with equal space on both sides.
        float advance = (drawn is null ? font.GetGlyphWidths([index])[0] : outline!.TightBounds.Right + outline.TightBounds.Left) / Detail;
        if (outline is null || outline.IsEmpty)
            return new Glyph(character, advance, 0, 0, 0, 0, []);

        // The box in pixels of the page, with space for the field around the shape.
        var bounds = outline.TightBounds;
        int left = (int)MathF.Floor(bounds.Left / Detail) - Spread, right = (int)MathF.Ceiling(bounds.Right / Detail) + Spread;
        int top = (int)MathF.Floor(bounds.Top / Detail) - Spread, bottom = (int)MathF.Ceiling(bounds.Bottom / Detail) + Spread;
        int width = right - left, height = bottom - top;

        using var bitmap = new SKBitmap(new SKImageInfo(width * Detail, height * Detail, SKColorType.Alpha8));
        using (var canvas = new SKCanvas(bitmap))
        using (var ink = new SKPaint { IsAntialias = true })
        {
            canvas.Clear(SKColors.Transparent);
            canvas.Translate(-left * Detail, -top * Detail);
            canvas.DrawPath(outline, ink);
        }
        byte[] cover = new byte[width * height * Detail * Detail];
        for (int row = 0; row < height * Detail; row++)
            bitmap.GetPixelSpan().Slice(row * bitmap.RowBytes, width * Detail).CopyTo(cover.AsSpan(row * width * Detail));
        return new Glyph(character, advance, left, -top, width, height, Reduce(DistanceField.Measure(cover, width * Detail, height * Detail), width, height));
    }

    /// <summary>
    /// Reduces the field to the page's pixels, each the average of the four measured points around its middle: 128 on the
    /// outline, 0 and 255 at the spread.
    /// </summary>
    private static byte[] Reduce(float[] distances, int width, int height)
    {
        byte[] field = new byte[width * height];
        for (int y = 0; y < height; y++)
            for (int x = 0; x < width; x++)
            {
                int at = (((y * Detail) + (Detail / 2)) * width * Detail) + (x * Detail) + (Detail / 2), above = at - (width * Detail);
                float distance = (distances[at] + distances[at - 1] + distances[above] + distances[above - 1]) / 4 / Detail;
                field[(y * width) + x] = (byte)Math.Clamp(MathF.Round(128 + (distance / Spread * 127.5f)), 0, 255);
            }
        return field;
    }

    /// <param name="Left">The distance from the pen to the box's left side.</param>
    /// <param name="Top">The distance from the baseline up to the box's top.</param>
    private sealed record Glyph(int Character, float Advance, int Left, int Top, int Width, int Height, byte[] Field)
    {
        private (int X, int Y) _place;

        public void Place(byte[] page, int pageWidth, int x, int y)
        {
            _place = Width == 0 ? (0, 0) : (x, y);
            for (int row = 0; row < Height; row++)
                Field.AsSpan(row * Width, Width).CopyTo(page.AsSpan(((y + row) * pageWidth) + x));
        }

        public string Describe() => string.Create(CultureInfo.InvariantCulture, $"{Character},{_place.X},{_place.Y},{Width},{Height},{Left},{Top},{Advance:0.##}");
    }
}
