namespace Zorlane.Host;

/// <summary>
/// Pixels for the graphics card: four bytes each, red first and premultiplied by alpha, or a single one (a font's distance
/// field). Rows begin at the top; texture coordinates count from the upper left corner too.
/// </summary>
public sealed class Texture : Asset
{
    /// <summary>Extension of an atlas page's copy with half the width and height, which looks the same in most windows.</summary>
    public const string HalfExtension = ".half";

    /// <summary>The texture of plain areas.</summary>
    internal static readonly Texture White = new(1, 1, [255, 255, 255, 255]);

    /// <summary>The texture of pictures that can't be read.</summary>
    internal static readonly Texture Clear = new(1, 1, [0, 0, 0, 0]);

    private readonly byte[]? _given;
    private readonly AssetSource? _source;
    private Task<PixelMemory?>? _unpacking;

    public Texture(int width, int height, byte[] rgba)
    {
        if (rgba.Length != width * height * 4 && rgba.Length != width * height)
            throw new ArgumentException($"{rgba.Length} bytes can't be {width} x {height} pixels of 4 bytes or 1.", nameof(rgba));
        (Width, Height, _given) = (width, height, rgba);
    }

    /// <summary>Creates a texture that exists only in the renderer, such as a captured picture.</summary>
    public Texture(int width, int height) => (Width, Height) = (width, height);

    private Texture(AssetSource source)
    {
        _source = source;
        try
        {
            (Width, Height, _) = PngReader.ReadSize(source.ReadStart(PngReader.HeaderEnd).Span, isWhole: false);
        }
        catch (Exception e) when (TryRead(source, half: true) is { IsEmpty: false } half)
        {
            source.FaultUnreadable(e);
            (Width, Height, _) = PngReader.ReadSize(half.Span);
            (Width, Height) = (2 * Width, 2 * Height);
        }
    }

    public int Width { get; }

    public int Height { get; }

    /// <summary>Increases when the renderer's copy is out of date.</summary>
    public int Version { get; private set; }

    /// <summary>True if the half-size copy was decoded last.</summary>
    public bool IsHalf { get; private set; }

    /// <summary>True if <see cref="TakePixels"/> won't have to wait for decoding that has begun.</summary>
    public bool IsUnpacked => _unpacking is not { IsCompleted: false };

    /// <summary>
    /// Begins to decode the picture on another thread, or its half-size copy if wanted and present. If one of them is damaged, the
    /// other is used.
    /// </summary>
    public void Unpack(bool half)
    {
        if (_source is null || (_unpacking is not null && IsHalf == half))
            return;
        var file = half ? TryRead(_source, half: true) : default;
        bool isHalf = IsHalf = !file.IsEmpty;
        if (!isHalf)
            file = TryRead(_source, half: false);
        _unpacking = Task.Run(() => TryDecode(_source, file, isHalf) ?? TryDecode(_source, TryRead(_source, !isHalf), !isHalf));
    }

    /// <summary>
    /// Returns the picture and its mipmaps, from the largest to a single pixel, and waits until they are decoded. Returns null if
    /// the texture exists only in the renderer or can't be read.
    /// </summary>
    public PixelMemory? TakePixels()
    {
        if (_given is not null)
            return new PixelMemory(Width, Height, _given);
        Unpack(IsHalf);
        var pixels = _unpacking?.GetAwaiter().GetResult();
        _unpacking = null;
        return pixels;
    }

    /// <summary>Halves a picture by averaging two by two pixels. An odd last row or column is left out.</summary>
    public static void Halve(ReadOnlySpan<byte> pixels, int width, int height, int channels, Span<byte> half)
    {
        int rowLength = width * channels, right = width > 1 ? channels : 0, below = height > 1 ? rowLength : 0, next = 0;
        for (int y = 0; y < Math.Max(1, height / 2); y++)
        {
            var row = pixels[(2 * y * rowLength)..];
            for (int x = 0; x < Math.Max(1, width / 2); x++)
            {
                for (int at = 2 * x * channels, end = at + channels; at < end; at++)
                    half[next++] = (byte)((row[at] + row[at + right] + row[at + below] + row[at + right + below] + 2) / 4);
            }
        }
    }

    internal static Texture Read(AssetSource source)
    {
        var texture = new Texture(source);
        source.Renderer.Expect(texture);
        return texture;
    }

    internal void FinishUnpacking() => _unpacking?.Wait();

    /// <summary>Returns nothing if there is no half-size copy, or after reporting that the file can't be read.</summary>
    private static ReadOnlyMemory<byte> TryRead(AssetSource source, bool half)
    {
        try
        {
            return half ? source.ReadOther(HalfExtension) : source.Bytes;
        }
        catch (Exception e)
        {
            source.FaultUnreadable(e, half ? HalfExtension : null);
            return default;
        }
    }

    private static PixelMemory? TryDecode(AssetSource source, ReadOnlyMemory<byte> file, bool half)
    {
        try
        {
            return file.IsEmpty ? null : new PixelMemory(file);
        }
        catch (Exception e)
        {
            source.FaultUnreadable(e, half ? HalfExtension : null);
            return null;
        }
    }

    /// <summary>Frees the memory here and in the renderer. If the texture is still shown, it is read again.</summary>
    internal override void Unload()
    {
        if (_source is null)
            return;
        _unpacking = null;
        Version++;
    }
}
