using SkiaSharp;

namespace Lumbrel.Content.Pages;

internal static class PngWriter
{
    /// <summary>
    /// Writes the values unchanged, with the one filter that is quick to undo. For premultiplied colours pass "not
    /// premultiplied", because otherwise the encoder divides them again.
    /// </summary>
    public static byte[] Encode(byte[] pixels, SKImageInfo info)
    {
        using var image = SKImage.FromPixelCopy(info, pixels);
        using var pixmap = image.PeekPixels();
        using var png = pixmap.Encode(new SKPngEncoderOptions(SKPngEncoderFilterFlags.Up, zLibLevel: 6));
        return png?.ToArray() ?? throw new InvalidDataException("the page can't be written as PNG");
    }
}
