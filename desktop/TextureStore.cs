using Silk.NET.OpenGL;
using Texture = Zorlane.Host.Texture;

namespace Lumbrel.Desktop;

/// <summary>The graphics card's copies of textures, created when first drawn and deleted with their originals.</summary>
internal sealed unsafe class TextureStore(GL gl)
{
    private readonly Dictionary<int, Copy> _copies = [];

    /// <summary>True if the window is so small that half-size atlas pages look the same.</summary>
    public bool HalfSuffices { get; set; } = true;

    /// <summary>Binds the copy of a texture, after updating it if it is out of date.</summary>
    public void Bind(Texture texture)
    {
        bool isThere = _copies.TryGetValue(texture.Id, out var copy) && copy.Version == texture.Version;
        if (isThere && copy!.IsHalf && !HalfSuffices)
        {
            // The window has grown. The half-size copy is used until the full page is decoded.
            texture.Unpack(half: false);
            isThere = !texture.IsUnpacked;
        }
        if (!isThere)
        {
            Drop(texture.Id);
            copy = Upload(texture);
        }
        gl.BindTexture(TextureTarget.Texture2D, copy!.Id);
    }

    /// <summary>Returns the copy of a texture that exists only on the graphics card, and creates it if needed.</summary>
    public uint Reserve(Texture texture)
    {
        if (_copies.TryGetValue(texture.Id, out var copy))
            return copy.Id;
        uint id = Create(texture);
        gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, (uint)texture.Width, (uint)texture.Height, 0, PixelFormat.Rgba, PixelType.UnsignedByte, null);
        return id;
    }

    /// <summary>Deletes the copies of textures that no longer exist or have changed.</summary>
    public void Sweep()
    {
        foreach (var (id, copy) in _copies)
        {
            if (!copy.Original.TryGetTarget(out var texture) || texture.IsDestroyed || texture.Version != copy.Version)
                Drop(id);
        }
    }

    private Copy Upload(Texture texture)
    {
        using var pixels = texture.TakePixels();
        uint id = Create(texture);
        if (pixels is null)
        {
            // Without any pixels OpenGL draws black areas. A picture that can't be read is transparent instead.
            gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, 1, 1, 0, PixelFormat.Rgba, PixelType.UnsignedByte, stackalloc byte[4]);
            return _copies[texture.Id];
        }
        var (inner, outer) = pixels.Channels == 1 ? (InternalFormat.R8, PixelFormat.Red) : (InternalFormat.Rgba8, PixelFormat.Rgba);
        gl.PixelStore(PixelStoreParameter.UnpackAlignment, 1);

        // Pages are mostly drawn at a reduced size, which would flicker without mipmaps.
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)TextureMinFilter.LinearMipmapLinear);
        var rest = pixels.Pixels;
        for (int level = 0, width = pixels.Width, height = pixels.Height; rest.Length > 0; level++)
        {
            fixed (byte* first = rest)
                gl.TexImage2D(TextureTarget.Texture2D, level, inner, (uint)width, (uint)height, 0, outer, PixelType.UnsignedByte, first);
            rest = rest[(width * height * pixels.Channels)..];
            (width, height) = (Math.Max(1, width / 2), Math.Max(1, height / 2));
        }
        return _copies[texture.Id];
    }

    private uint Create(Texture texture)
    {
        uint id = gl.GenTexture();
        gl.BindTexture(TextureTarget.Texture2D, id);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)TextureMinFilter.Linear);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)TextureMagFilter.Linear);
        _copies[texture.Id] = new Copy(id, texture.Version, texture.IsHalf, new WeakReference<Texture>(texture));
        return id;
    }

    private void Drop(int textureId)
    {
        if (_copies.Remove(textureId, out var copy))
            gl.DeleteTexture(copy.Id);
    }

    private sealed record Copy(uint Id, int Version, bool IsHalf, WeakReference<Texture> Original);
}
