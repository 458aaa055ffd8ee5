using SkiaSharp;

namespace Lumbrel.Content.Pages;

internal static class PngWriter
{
    /// <summary>
    /// Writes the values as they are, with the one filter that is quick to undo. For colours that are already multiplied
    /// by their alpha say "not premultiplied", or the encoder divides them again.
    /// </summary>
    public static byte[] Encode(byte[] pixels, SKImageInfo info)
    {
        using SKImage image = SKImage.FromPixelCopy(info, pixels);
        using SKPixmap pixmap = image.PeekPixels();
        using SKData? png = pixmap.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Up, zLibLevel: 6));
        return png?.ToArray() ?? throw new InvalidDataException("the page can't be written as PNG");
    }
}
