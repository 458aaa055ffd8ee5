using System.Runtime.InteropServices;

namespace Zorlane.Host;

/// <summary>
/// A decoded picture with its mipmaps, in unmanaged memory. An atlas page takes dozens of megabytes and is needed only until the
/// renderer has its copy, but the garbage collector would keep it for minutes.
/// </summary>
public sealed unsafe class PixelMemory : IDisposable
{
    private readonly int _length;
    private nint _start;

    /// <summary>Decodes a PNG picture.</summary>
    internal PixelMemory(ReadOnlyMemory<byte> file) : this(PngReader.ReadSize(file.Span))
    {
        try
        {
            PngReader.ReadPixels(file, Pixels[..(Width * Height * Channels)]);
            MakeMipmaps();
        }
        catch
        {
            Dispose();
            throw;
        }
    }

    internal PixelMemory(int width, int height, ReadOnlySpan<byte> pixels) : this((width, height, pixels.Length / width / height))
    {
        pixels.CopyTo(Pixels);
        MakeMipmaps();
    }

    private PixelMemory((int Width, int Height, int Channels) size)
    {
        (Width, Height, Channels) = size;
        _length = Channels; // the last mipmap is one pixel
        for (var (width, height) = (Width, Height); width > 1 || height > 1; (width, height) = Halve(width, height))
            _length += width * height * Channels;
        _start = (nint)NativeMemory.Alloc((nuint)_length);
    }

    ~PixelMemory() => Dispose();

    public int Width { get; }

    public int Height { get; }

    /// <summary>Bytes per pixel.</summary>
    public int Channels { get; }

    /// <summary>The picture, then each mipmap: half as wide and high as the previous one, rounded down, at least one pixel.</summary>
    public Span<byte> Pixels => new((void*)_start, _start == 0 ? 0 : _length);

    public void Dispose()
    {
        NativeMemory.Free((void*)Interlocked.Exchange(ref _start, 0));
        GC.SuppressFinalize(this);
    }

    private static (int Width, int Height) Halve(int width, int height) => (Math.Max(1, width / 2), Math.Max(1, height / 2));

    private void MakeMipmaps()
    {
        var rest = Pixels;
        for (var (width, height) = (Width, Height); width > 1 || height > 1; (width, height) = Halve(width, height))
        {
            var next = rest[(width * height * Channels)..];
            Texture.Halve(rest, width, height, Channels, next);
            rest = next;
        }
    }
}
