using System.Runtime.InteropServices;

namespace Zorlane.Host;

/// <summary>
/// An unpacked picture with its mipmaps. A page has dozens of megabytes and is needed until the renderer has its copy:
/// the garbage collector would keep it for minutes.
/// </summary>
public sealed unsafe class PixelMemory : IDisposable
{
    private readonly int _length;
    private nint _start;

    /// <summary>Unpacks a PNG picture.</summary>
    internal PixelMemory(ReadOnlyMemory<byte> file)
    {
        (Width, Height, Channels) = PngReader.ReadSize(file.Span);
        _start = Allocate(out _length);
        PngReader.ReadPixels(file, Pixels[..(Width * Height * Channels)]);
        MakeMipmaps();
    }

    internal PixelMemory(int width, int height, ReadOnlySpan<byte> pixels)
    {
        (Width, Height, Channels) = (width, height, pixels.Length / width / height);
        _start = Allocate(out _length);
        pixels.CopyTo(Pixels);
        MakeMipmaps();
    }

    ~PixelMemory() => Dispose();

    public int Width { get; }

    public int Height { get; }

    /// <summary>Bytes a pixel.</summary>
    public int Channels { get; }

    /// <summary>The picture, then each mipmap: half as wide and high as the one before, at least one pixel, rounded down.</summary>
    public Span<byte> Pixels => new((void*)_start, _start == 0 ? 0 : _length);

    public void Dispose()
    {
        NativeMemory.Free((void*)Interlocked.Exchange(ref _start, 0));
        GC.SuppressFinalize(this);
    }

    private nint Allocate(out int length)
    {
        length = Channels;
        for (int width = Width, height = Height; width > 1 || height > 1; width = Math.Max(1, width / 2), height = Math.Max(1, height / 2))
            length += width * height * Channels;
        return (nint)NativeMemory.Alloc((nuint)length);
    }

    private void MakeMipmaps()
    {
        var rest = Pixels;
        for (int width = Width, height = Height; width > 1 || height > 1; width = Math.Max(1, width / 2), height = Math.Max(1, height / 2))
        {
            var next = rest[(width * height * Channels)..];
            Texture.Halve(rest, width, height, Channels, next);
            rest = next;
        }
    }
}
