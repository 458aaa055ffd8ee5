using SkiaSharp;
using Svg.Skia;

namespace Lumbrel.Content.Pictures;

/// <summary>Draws the window's icon, an ordinary picture file at the package's root.</summary>
internal sealed class IconStep : IStep
{
    private const string Source = "Art/gems/gem-red.svg";
    private const string Target = "icon.png";
    private const int Size = 128;

    public void Plan(Workshop workshop)
    {
        foreach (ContentFile picture in workshop.AuthoredIn(Source))
            workshop.Add(new Job(this, [picture], made => made.Ship(Target, Draw(picture))));
    }

    private static byte[] Draw(ContentFile file)
    {
        using var source = new SKSvg();
        SKPicture picture = source.FromSvg(file.ReadText()) ?? throw new InvalidDataException("the SVG library can't read it");
        using var surface = SKSurface.Create(new SKImageInfo(Size, Size, SKColorType.Rgba8888, SKAlphaType.Premul));
        surface.Canvas.Scale(Size / picture.CullRect.Width, Size / picture.CullRect.Height);
        surface.Canvas.DrawPicture(picture);
        using SKImage image = surface.Snapshot();
        using SKData png = image.Encode(SKEncodedImageFormat.Png, quality: 100);
        return png.ToArray();
    }
}
