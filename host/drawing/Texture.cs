namespace Zorlane.Host;

/// <summary>
/// Pixels for the graphics card. Four bytes each, red first and premultiplied by alpha, or a single one (a font's
/// distance field); the upper row comes first. Texture points count from the upper left corner, too.
/// </summary>
public sealed class Texture : Asset
{
    /// <summary>For what has a colour only.</summary>
    internal static readonly Texture White = new(1, 1, [255, 255, 255, 255]);

    private readonly Func<byte[]>? _read;
    private byte[]? _pixels;

    public Texture(int width, int height, byte[] rgba)
    {
        if (rgba.Length != width * height * 4 && rgba.Length != width * height)
            throw new ArgumentException($"{rgba.Length} bytes can't be {width} x {height} pixels of 4 bytes or 1.", nameof(rgba));
        (Width, Height, _pixels) = (width, height, rgba);
    }

    /// <summary>One that lives with the renderer only, such as a captured picture.</summary>
    public Texture(int width, int height) => (Width, Height) = (width, height);

    /// <summary>One whose pixels can be read again, so that nobody has to keep them.</summary>
    internal Texture(int width, int height, Func<byte[]> read) => (Width, Height, _read) = (width, height, read);

    public int Width { get; }

    public int Height { get; }

    /// <summary>Rises when the renderer's copy is out of date.</summary>
    public int Version { get; private set; }

    /// <summary>Empty when only the renderer has them.</summary>
    public ReadOnlySpan<byte> Pixels => _pixels ??= _read?.Invoke() ?? [];

    /// <summary>For the renderer, once it has its own copy.</summary>
    public void ReleasePixels()
    {
        if (_read is not null)
            _pixels = null;
    }

    /// <summary>Unpacks the pixels at once, on whichever thread, so that the first frame that shows them needn't.</summary>
    internal static Texture Read(AssetSource source)
    {
        var (width, height, _) = PngReader.ReadSize(source.Bytes.Span);
        var texture = new Texture(width, height, () => PngReader.ReadPixels(source.Bytes));
        _ = texture.Pixels;
        return texture;
    }

    /// <summary>Frees the memory here and at the renderer; whoever still shows it gets it read again.</summary>
    internal override void Unload()
    {
        if (_read is null)
            return;
        _pixels = null;
        Version++;
    }
}
