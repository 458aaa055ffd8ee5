using System.Buffers.Binary;
using System.Linq;
using SkiaSharp;
using Svg.Skia;

namespace Lumbrel.Content.Pictures;

/// <summary>
/// Draws the icon in the package's root, for the window, and in the two formats that Windows and macOS use for the program's
/// file.
/// </summary>
internal sealed class IconStep : IStep
{
    private const string Source = "Art/gems/gem-red.svg";
    private const int WindowSize = 128;

    private static readonly int[] _windowsSizes = [16, 20, 24, 32, 40, 48, 64, 256];

    /// <summary>The names of the sizes on macOS.</summary>
    private static readonly (string Name, int Size)[] _macSizes = [("ic11", 32), ("ic12", 64), ("ic07", 128), ("ic08", 256), ("ic09", 512)];

    public void Plan(Workshop workshop)
    {
        foreach (var picture in workshop.AuthoredIn(Source))
            workshop.Add(new Job(this, [picture], made => Make(picture, made)));
    }

    private static void Make(ContentFile file, JobOutput made)
    {
        using var source = new SKSvg();
        var picture = source.FromSvg(file.ReadText()) ?? throw new InvalidDataException("the SVG library can't read it");
        made.Ship("icon.png", Draw(picture, WindowSize));
        made.Ship("icon.ico", JoinForWindows([.. _windowsSizes.Select(size => (size, Draw(picture, size)))]));
        made.Ship("icon.icns", JoinForMac([.. _macSizes.Select(icon => (icon.Name, Draw(picture, icon.Size)))]));
    }

    private static byte[] Draw(SKPicture picture, int size)
    {
        using var surface = SKSurface.Create(new SKImageInfo(size, size, SKColorType.Rgba8888, SKAlphaType.Premul));
        surface.Canvas.Scale(size / picture.CullRect.Width, size / picture.CullRect.Height);
        surface.Canvas.DrawPicture(picture);
        using var image = surface.Snapshot();
        using var png = image.Encode(SKEncodedImageFormat.Png, quality: 100);
        return png.ToArray();
    }

    /// <summary>Writes a header, an entry for each picture, then the pictures. A size of 256 is written as 0.</summary>
    private static byte[] JoinForWindows((int Size, byte[] Png)[] icons)
    {
        const int headLength = 6, entryLength = 16;
        var file = new byte[headLength + entryLength * icons.Length + icons.Sum(icon => icon.Png.Length)];
        file[2] = 1; // icons, not cursors
        file[4] = (byte)icons.Length;
        int at = headLength + entryLength * icons.Length;
        for (int i = 0; i < icons.Length; i++)
        {
            var (size, png) = icons[i];
            var entry = file.AsSpan(headLength + entryLength * i);
            entry[0] = entry[1] = (byte)size;
            (entry[4], entry[6]) = (1, 32); // planes, bits per pixel
            BinaryPrimitives.WriteInt32LittleEndian(entry[8..], png.Length);
            BinaryPrimitives.WriteInt32LittleEndian(entry[12..], at);
            png.CopyTo(file, at);
            at += png.Length;
        }
        return file;
    }

    /// <summary>The file is a list of chunks (name, length, content) inside one outer chunk.</summary>
    private static byte[] JoinForMac((string Name, byte[] Png)[] icons)
    {
        const int headLength = 8;
        var file = new MemoryStream();
        Write("icns", headLength + icons.Sum(icon => headLength + icon.Png.Length));
        foreach (var (name, png) in icons)
        {
            Write(name, headLength + png.Length);
            file.Write(png);
        }
        return file.ToArray();

        void Write(string name, int length)
        {
            Span<byte> head = stackalloc byte[headLength];
            System.Text.Encoding.ASCII.GetBytes(name, head);
            BinaryPrimitives.WriteInt32BigEndian(head[4..], length);
            file.Write(head);
        }
    }
}
