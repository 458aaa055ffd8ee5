/*
 * Draw collects the SVG files below a folder, keeps those whose file name contains one of the
 * given words, or all of them when no word is given, and sorts them by path. The number found
 * fixes the grid and so the size of the surface. Each picture then goes through Place three times,
 * and the finished sheet is written as a PNG.
 */
using System.Linq;
using SkiaSharp;
using Svg.Skia;

namespace Lumbrel.Content.Pictures;

/// <summary>Draws all pictures on one sheet: on the board's cream, then in the size of a small window, in colour and in grey.</summary>
internal static class ContactSheet
{
    private const int Columns = 12;
    private const int Cell = 160;
    private const int Small = 48;
    /// <summary>
    /// The large drawing ends at 164, the small ones fill 168 to 216, and the name's baseline is at
    /// 234 of 244.
    /// </summary>
    private const int CellHeight = Cell + Small + 36;

    public static void Draw(string assets, string fonts, string target, string[] words)
    {
        ContentFile[] pictures = [.. Directory.EnumerateFiles(assets, "*.svg", SearchOption.AllDirectories)
            .Where(file => words.Length == 0 || words.Any(word => Path.GetFileName(file).Contains(word, StringComparison.OrdinalIgnoreCase)))
            .Select(file => ContentFile.Authored(assets, file)).OrderBy(file => file.Path, StringComparer.Ordinal)];
        // Rounds the rows up: 30 pictures give 12 columns and (30 + 11) / 12 = 3 rows. None give
        // one column and no rows, hence the minimum of one row below.
        int columns = Math.Clamp(pictures.Length, 1, Columns), rows = (pictures.Length + columns - 1) / columns;

        using var surface = SKSurface.Create(new SKImageInfo(columns * (Cell + 16), Math.Max(rows, 1) * CellHeight));
        using var typeface = SKTypeface.FromFile(Path.Combine(fonts, "Roboto-Regular.ttf"));
        using var font = new SKFont(typeface, 13);
        using var ink = new SKPaint { Color = new SKColor(0xff2b3160), IsAntialias = true };
        using var grey = new SKPaint { ColorFilter = SKColorFilter.CreateColorMatrix([.3f, .59f, .11f, 0, 0, .3f, .59f, .11f, 0, 0, .3f, .59f, .11f, 0, 0, 0, 0, 0, 1, 0]) };
        surface.Canvas.Clear(new SKColor(0xfff0e7d8));
        for (int i = 0; i < pictures.Length; i++)
        {
            using var svg = new SKSvg();
            // An unreadable picture leaves its cell empty, because the position comes from the
            // index.
            if (svg.FromSvg(pictures[i].ReadText()) is not { } picture)
                continue;
            float x = (i % columns * (Cell + 16)) + 8, y = i / columns * CellHeight;
            Place(surface.Canvas, picture, x, y + 4, Cell, null);
            Place(surface.Canvas, picture, x + 24, y + Cell + 8, Small, null);
            Place(surface.Canvas, picture, x + 40 + Small, y + Cell + 8, Small, grey);
            surface.Canvas.DrawText(pictures[i].Name, x + (Cell / 2), y + CellHeight - 10, SKTextAlign.Center, font, ink);
        }

        using var sheet = surface.Snapshot();
        using var png = sheet.Encode(SKEncodedImageFormat.Png, 90);
        File.WriteAllBytes(target, png.ToArray());
        Console.WriteLine($"{pictures.Length} pictures on {Path.GetFullPath(target)}");
    }

    /// <summary>
    /// Fits the longer side and centres the other: 200 by 100 in a side of 160 is scaled by 0.8 and
    /// moved down by 40.
    /// </summary>
    private static void Place(SKCanvas canvas, SKPicture picture, float x, float y, float side, SKPaint? paint)
    {
        var bounds = picture.CullRect;
        float scale = side / Math.Max(bounds.Width, bounds.Height);
        canvas.Save();
        canvas.Translate(x + ((side - bounds.Width * scale) / 2), y + ((side - bounds.Height * scale) / 2));
        canvas.Scale(scale);
        canvas.DrawPicture(picture, paint);
        canvas.Restore();
    }
}
