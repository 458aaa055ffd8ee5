namespace Zorlane.Host;

/// <summary>
/// Pixels for the graphics card. Four bytes each, red first and premultiplied by alpha, or a single one (a font's
/// distance field); the upper row comes first. Texture points count from the upper left corner, too.
/// </summary>
public sealed class Texture : Asset
{
    /// <summary>For what has a colour only.</summary>
    internal static readonly Texture White = new(1, 1, [255, 255, 255, 255]);

    private readonly byte[]? _given;
    private readonly Func<ReadOnlyMemory<byte>>? _file;
    private readonly int _channels;
    private PixelMemory? _unpacked;

    public Texture(int width, int height, byte[] rgba)
    {
        if (rgba.Length != width * height * 4 && rgba.Length != width * height)
            throw new ArgumentException($"{rgba.Length} bytes can't be {width} x {height} pixels of 4 bytes or 1.", nameof(rgba));
        (Width, Height, _given) = (width, height, rgba);
    }

    /// <summary>One that lives with the renderer only, such as a captured picture.</summary>
    public Texture(int width, int height) => (Width, Height) = (width, height);

    private Texture(Func<ReadOnlyMemory<byte>> file)
    {
        _file = file;
        (Width, Height, _channels) = PngReader.ReadSize(file().Span);
    }

    public int Width { get; }

    public int Height { get; }

    /// <summary>Rises when the renderer's copy is out of date.</summary>
    public int Version { get; private set; }

    /// <summary>Unpacked when first asked for. Empty when only the renderer has them.</summary>
    public ReadOnlySpan<byte> Pixels => _given ?? (_file is null ? [] : Unpack().Span);

    /// <summary>For the renderer, once it has its own copy: the span it got is no longer valid. They can be asked for again.</summary>
    public void ReleasePixels()
    {
        _unpacked?.Free();
        _unpacked = null;
    }

    internal static Texture Read(AssetSource source)
    {
        var texture = new Texture(() => source.Bytes);
        source.Renderer.Expect(texture);
        return texture;
    }

    /// <summary>Frees the memory here and at the renderer; whoever still shows it gets it read again.</summary>
    internal override void Unload()
    {
        if (_file is null)
            return;
        ReleasePixels();
        Version++;
    }

    private PixelMemory Unpack()
    {
        if (_unpacked is null)
        {
            var unpacked = new PixelMemory(Width * Height * _channels);
            PngReader.ReadPixels(_file!(), unpacked.Span);
            _unpacked = unpacked;
        }
        return _unpacked;
    }
}
