using Silk.NET.OpenGL;
using Texture = Zorlane.Host.Texture;

namespace Lumbrel.Desktop;

/// <summary>The graphics card's copies of textures: made when first drawn, dropped with their originals.</summary>
internal sealed unsafe class TextureStore(GL gl)
{
    private readonly Dictionary<int, Copy> _copies = [];

    /// <summary>Binds the copy of a texture, which is brought up to date if need be.</summary>
    public void Bind(Texture texture)
    {
        if (!_copies.TryGetValue(texture.Id, out var copy) || copy.Version != texture.Version)
        {
            Drop(texture.Id);
            copy = Upload(texture);
        }
        gl.BindTexture(TextureTarget.Texture2D, copy.Id);
    }

    /// <summary>Room for a picture that only the graphics card has. The same texture gets the same room.</summary>
    public uint Reserve(Texture texture)
    {
        if (_copies.TryGetValue(texture.Id, out var copy))
            return copy.Id;
        uint id = Create(texture);
        gl.TexImage2D(TextureTarget.Texture2D, 0, InternalFormat.Rgba8, (uint)texture.Width, (uint)texture.Height, 0, PixelFormat.Rgba, PixelType.UnsignedByte, null);
        return id;
    }

    /// <summary>Frees what nobody can draw any more.</summary>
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
        var pixels = texture.Pixels;
        uint id = Create(texture);
        bool isGrey = pixels.Length == texture.Width * texture.Height;
        gl.PixelStore(PixelStoreParameter.UnpackAlignment, 1);
        fixed (byte* first = pixels)
        {
            gl.TexImage2D(TextureTarget.Texture2D, 0, isGrey ? InternalFormat.R8 : InternalFormat.Rgba8, (uint)texture.Width, (uint)texture.Height, 0,
                isGrey ? PixelFormat.Red : PixelFormat.Rgba, PixelType.UnsignedByte, first);
        }

        // Pages are drawn smaller than they are: without mipmaps they would flicker.
        gl.GenerateMipmap(TextureTarget.Texture2D);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)TextureMinFilter.LinearMipmapLinear);
        texture.ReleasePixels();
        return _copies[texture.Id];
    }

    private uint Create(Texture texture)
    {
        uint id = gl.GenTexture();
        gl.BindTexture(TextureTarget.Texture2D, id);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMinFilter, (int)TextureMinFilter.Linear);
        gl.TexParameter(TextureTarget.Texture2D, TextureParameterName.TextureMagFilter, (int)TextureMagFilter.Linear);
        _copies[texture.Id] = new Copy(id, texture.Version, new WeakReference<Texture>(texture));
        return id;
    }

    private void Drop(int textureId)
    {
        if (_copies.Remove(textureId, out var copy))
            gl.DeleteTexture(copy.Id);
    }

    private sealed record Copy(uint Id, int Version, WeakReference<Texture> Original);
}
