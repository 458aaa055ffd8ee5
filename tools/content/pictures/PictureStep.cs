/*
 * Plan adds one job for each SVG, and Make checks the file before Draw turns it into pixels. The
 * result is kept under the source path plus Extension, by which AtlasStep finds it.
 */
using System.Linq;
using SkiaSharp;
using Svg.Skia;
using Zorlane.Host;

namespace Lumbrel.Content.Pictures;

/// <summary>Draws each SVG in the size in which a window on a 4K display shows it.</summary>
internal sealed class PictureStep : IStep
{
    /// <summary>The extension of a drawn picture until it is placed on a page.</summary>
    public const string Extension = ".drawn";

    private const float UnitsPerSquare = 256;

    public void Plan(Workshop workshop)
    {
        // The largest pictures come first, because they take longest.
        foreach (var picture in workshop.AuthoredIn("", ".svg").OrderByDescending(picture => picture.ReadText().Contains("data-pixels", StringComparison.Ordinal)))
            workshop.Add(new Job(this, [picture], made => Make(picture, made)));
    }

    private static void Make(ContentFile file, JobOutput made)
    {
        var check = new SvgCheck(file);
        foreach (var fault in check.Faults)
            made.Fault(fault);
        if (check.Faults.Count > 0)
            return;

        var drawn = Draw(file, check);
        // AtlasStep searches an uncut picture for its first column and row with ink, which would
        // throw if there were none.
        if (drawn.Pixels.All(value => value == 0))
            made.Fault(file, 1, "", "draws nothing");
        else
            made.Keep(file.Path + Extension, drawn.ToBytes());
    }

    private static DrawnPicture Draw(ContentFile file, SvgCheck svg)
    {
        // A given pixel width wins, then a given border, which is scaled so that the cut covers
        // that many squares.
        float scale = Sprite.PixelsPerSquare / UnitsPerSquare;
        if (svg.Pixels is { } pixels)
            scale = pixels / svg.Width;
        else if (svg.Border is { } border)
            scale = border * Sprite.PixelsPerSquare / svg.Cut;

        int width = (int)MathF.Round(svg.Width * scale), height = (int)MathF.Round(svg.Height * scale);
        using var source = new SKSvg();
        var picture = source.FromSvg(file.ReadText()) ?? throw new InvalidDataException("the SVG library can't read it");
        using var bitmap = new SKBitmap(new SKImageInfo(width, height, SKColorType.Rgba8888, SKAlphaType.Premul));
        using (var canvas = new SKCanvas(bitmap))
        {
            canvas.Clear(SKColors.Transparent);
            // Uses the rounded sizes, not the scale, so that the drawing reaches the bitmap's
            // edges exactly.
            canvas.Scale(width / svg.Width, height / svg.Height);
            canvas.DrawPicture(picture);
        }
        // The size in squares ignores the scale, which only changes the resolution: 512 units are
        // 2 squares. Without a given border, a cut of 64 units is drawn 0.25 squares wide.
        return new DrawnPicture(width, height, svg.Width / UnitsPerSquare, (int)MathF.Round(svg.Cut * scale), svg.Border ?? svg.Cut / UnitsPerSquare, bitmap.Bytes);
    }
}
