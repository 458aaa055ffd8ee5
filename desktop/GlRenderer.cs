/*
 * Turns each DrawList into OpenGL calls, with one vertex array and two buffers that stay bound
 * from the constructor on. Draw uploads the vertices, extends the shared indices if needed and
 * goes through the batches in order, changing the shader program only with the material. With
 * anti-aliasing it draws into a separate target and copies the resolved picture to frame buffer 0
 * at the end. Capture and Read take that buffer at the size of the last Draw, so they belong
 * between Draw and Present.
 */
using Silk.NET.OpenGL;
using Zorlane.Host;
using Texture = Zorlane.Host.Texture;

namespace Lumbrel.Desktop;

/// <summary>Draws finished frames with OpenGL 3.3: all vertices are uploaded at once, then each batch is one draw call.</summary>
internal sealed unsafe class GlRenderer : IRenderer
{
    private const int FramesBetweenSweeps = 60;
    private const int IndicesPerQuad = 6;

    /// <summary>
    /// The highest window in pixels for which half-size atlas pages are sharp enough: each of the board squares that the default
    /// camera shows from top to bottom then gets half the pixels it has on a page.
    /// </summary>
    private const int MaxHeightForHalfPages = (int)(Sprite.PixelsPerSquare / 2 * (2 * Camera.UsualSize));

    private readonly GL _gl;
    private readonly Action<Pacing> _show;
    private readonly TextureStore _textures;
    private readonly Dictionary<string, ShaderProgram> _programs = new(StringComparer.Ordinal);
    private readonly uint _vertices;
    private readonly uint _indices;
    private readonly uint _copying;
    private readonly SmoothTarget _smooth;
    private int _indexedQuads;
    private int _frames;
    private int _width = 1;
    private int _height = 1;
    private Texture? _soFar;

    /// <param name="gl">The window's OpenGL context, current on this thread.</param>
    /// <param name="show">Shows the finished frame, then waits until the next one is due.</param>
    public GlRenderer(GL gl, Action<Pacing> show)
    {
        (_gl, _show, _textures, _smooth) = (gl, show, new TextureStore(gl), new SmoothTarget(gl));
        // The vertex array records the attribute pointers and the index buffer bound below. Its
        // name isn't kept, since it stays bound.
        gl.BindVertexArray(gl.GenVertexArray());
        (_vertices, _indices, _copying) = (gl.GenBuffer(), gl.GenBuffer(), gl.GenFramebuffer());
        gl.BindBuffer(BufferTargetARB.ArrayBuffer, _vertices);
        uint size = (uint)sizeof(Vertex);
        // A pointer refers to the array buffer bound at that moment, so the binding comes first.
        // The offsets must match Vertex: two floats at byte 0, two at 8, and four bytes at 16 that
        // reach the shader as 0 to 1.
        gl.VertexAttribPointer(0, 2, VertexAttribPointerType.Float, false, size, (void*)0);
        gl.VertexAttribPointer(1, 2, VertexAttribPointerType.Float, false, size, (void*)8);
        gl.VertexAttribPointer(2, 4, VertexAttribPointerType.UnsignedByte, true, size, (void*)16);
        for (uint i = 0; i < 3; i++)
            gl.EnableVertexAttribArray(i);
        gl.BindBuffer(BufferTargetARB.ElementArrayBuffer, _indices);
        // The source colour is added unscaled, so shaders must output colours already multiplied
        // by alpha: half-transparent red is (0.5, 0, 0, 0.5).
        gl.BlendFunc(BlendingFactor.One, BlendingFactor.OneMinusSrcAlpha);
    }

    /// <summary>
    /// Goes by the height of the last frame drawn, because Draw sets HalfSuffices.
    /// </summary>
    public void Expect(Texture texture) => texture.Unpack(half: _textures.HalfSuffices);

    public void Draw(DrawList frame)
    {
        (_width, _height) = (frame.Width, frame.Height);
        _textures.HalfSuffices = _height <= MaxHeightForHalfPages;
        uint target = frame.AntiAliasing > 1 ? _smooth.Prepare(_width, _height, frame.AntiAliasing) : 0;
        _gl.BindFramebuffer(FramebufferTarget.Framebuffer, target);
        _gl.Viewport(0, 0, (uint)_width, (uint)_height);
        var background = frame.Background;
        _gl.ClearColor(background.R, background.G, background.B, 1);
        _gl.Clear(ClearBufferMask.ColorBufferBit);

        var vertices = frame.Vertices;
        fixed (Vertex* first = vertices)
            _gl.BufferData(BufferTargetARB.ArrayBuffer, (nuint)(vertices.Length * sizeof(Vertex)), first, BufferUsageARB.StreamDraw);
        MakeIndices(vertices.Length / 4);

        Material? last = null;
        foreach (ref readonly var batch in frame.Batches)
        {
            if (batch.Material != last)
                Use(frame, last = batch.Material);
            // A batch whose texture is frame.Frame samples the picture drawn so far. It gets a
            // copy, since a shader can't reliably read the buffer it is drawing into.
            _textures.Bind(batch.Texture == frame.Frame ? CopySoFar(target) : batch.Texture);
            // The last argument is an offset in bytes: a FirstQuad of 10 gives 10 * 6 * 4 = 240.
            _gl.DrawElements(PrimitiveType.Triangles, (uint)(batch.Quads * IndicesPerQuad), DrawElementsType.UnsignedInt,
                (void*)(batch.FirstQuad * IndicesPerQuad * sizeof(uint)));
        }

        if (target != 0)
            Copy(_smooth.Resolve(), 0, flips: false);
        if (++_frames % FramesBetweenSweeps == 0)
            _textures.Sweep();
    }

    /// <summary>Returns a copy of the frame, which stays on the graphics card.</summary>
    public Texture Capture()
    {
        var picture = new Texture(_width, _height);
        CopyInto(picture, 0);
        return picture;
    }

    public void Present(Pacing pacing) => _show(pacing);

    /// <summary>Reads the finished frame: four bytes per pixel, top row first.</summary>
    public (int Width, int Height, byte[] Pixels) Read()
    {
        int rowLength = _width * 4;
        byte[] pixels = new byte[rowLength * _height], upright = new byte[pixels.Length];
        _gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
        fixed (byte* first = pixels)
            _gl.ReadPixels(0, 0, (uint)_width, (uint)_height, PixelFormat.Rgba, PixelType.UnsignedByte, first);
        // OpenGL delivers the bottom row first. With three rows, row 0 comes from row 2.
        for (int y = 0; y < _height; y++)
            pixels.AsSpan((_height - 1 - y) * rowLength, rowLength).CopyTo(upright.AsSpan(y * rowLength));
        return (_width, _height, upright);
    }

    private Texture CopySoFar(uint target)
    {
        if (_soFar is null || _soFar.Width != _width || _soFar.Height != _height)
        {
            _soFar?.Destroy();
            _soFar = new Texture(_width, _height);
        }
        CopyInto(_soFar, target == 0 ? 0 : _smooth.Resolve());
        // CopyInto leaves frame buffer 0 bound, but the remaining batches must go to the target.
        _gl.BindFramebuffer(FramebufferTarget.Framebuffer, target);
        return _soFar;
    }

    /// <summary>Copies a frame buffer into a texture, upside down: textures begin with the top row, frame buffers with the bottom one.</summary>
    private void CopyInto(Texture texture, uint source)
    {
        uint copy = _textures.Reserve(texture);
        _gl.BindFramebuffer(FramebufferTarget.Framebuffer, _copying);
        _gl.FramebufferTexture2D(FramebufferTarget.Framebuffer, FramebufferAttachment.ColorAttachment0, TextureTarget.Texture2D, copy, 0);
        Copy(source, _copying, flips: true);
        _gl.BindFramebuffer(FramebufferTarget.Framebuffer, 0);
    }

    private void Copy(uint from, uint to, bool flips)
    {
        _gl.BindFramebuffer(FramebufferTarget.ReadFramebuffer, from);
        _gl.BindFramebuffer(FramebufferTarget.DrawFramebuffer, to);
        // Swapping the two target heights mirrors the picture: with a height of 600, row 0 lands
        // in row 599. Both areas have the same size, so Nearest copies the pixels unchanged.
        _gl.BlitFramebuffer(0, 0, _width, _height, 0, flips ? _height : 0, _width, flips ? 0 : _height, ClearBufferMask.ColorBufferBit, BlitFramebufferFilter.Nearest);
    }

    private void Use(DrawList frame, Material material)
    {
        if (!_programs.TryGetValue(material.Shader, out var program))
            _programs.Add(material.Shader, program = new ShaderProgram(_gl, Shaders.FindFragment(material.Shader)));
        program.Use(frame, material);
        // Copy replaces what is below it, including alpha. Blending is set either way, because the
        // previous material may have changed it.
        if (material.Shader == "Copy")
            _gl.Disable(EnableCap.Blend);
        else
            _gl.Enable(EnableCap.Blend);
    }

    private void MakeIndices(int quads)
    {
        if (quads <= _indexedQuads)
            return;
        // The indices don't depend on the frame, so they are uploaded only when there are too few.
        // At least doubling spares a slowly growing frame repeated uploads: from 100, a need of
        // 120 gives 200, and a need of 500 gives 500.
        _indexedQuads = Math.Max(quads, 2 * _indexedQuads);
        var indices = new uint[_indexedQuads * IndicesPerQuad];
        for (uint quad = 0, at = 0; quad < _indexedQuads; quad++)
        {
            // The two triangles share corners 0 and 2, so the vertices must follow the quad's
            // outline. Quad 2 gives 8, 9, 10 and 8, 10, 11.
            foreach (uint corner in (ReadOnlySpan<uint>)[0, 1, 2, 0, 2, 3])
                indices[at++] = quad * 4 + corner;
        }
        fixed (uint* first = indices)
            _gl.BufferData(BufferTargetARB.ElementArrayBuffer, (nuint)(indices.Length * sizeof(uint)), first, BufferUsageARB.StaticDraw);
    }
}
