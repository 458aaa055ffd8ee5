/*
 * Draws frames with the game's GlRenderer in the OpenGL context of an offscreen SDL window and
 * reads them back as pictures. The constructor sets up SDL, window and context in that order, and
 * Dispose takes them down in reverse. Take is Draw followed by a read of the pixels, so it depends
 * on Draw returning only when the frame's textures are unpacked.
 */
using Lumbrel.Desktop;
using SDL;
using Silk.NET.OpenGL;
using Zorlane.Host;
using static SDL.SDL3;
using Texture = Zorlane.Host.Texture;

namespace Lumbrel.Bench;

/// <summary>The game's own renderer without a display. It doesn't wait between frames.</summary>
internal sealed unsafe class OffscreenRenderer : IRenderer, IDisposable
{
    private readonly SDL_Window* _window;
    private readonly SDL_GLContextState* _context;
    private readonly GlRenderer _renderer;
    private (int Width, int Height) _size;

    /// <param name="width">Width of the largest picture in pixels.</param>
    /// <param name="height">Height of the largest picture in pixels.</param>
    public OffscreenRenderer(int width, int height)
    {
        // SDL picks its video driver during SDL_Init, so the hint has to come first.
        SDL_SetHint(SDL_HINT_VIDEO_DRIVER, "offscreen");
        Check(SDL_Init(SDL_InitFlags.SDL_INIT_VIDEO));
        // The attributes apply to windows and contexts created afterwards, so they must precede
        // SDL_CreateWindow.
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MAJOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_MINOR_VERSION, 3);
        SDL_GL_SetAttribute(SDL_GLAttr.SDL_GL_CONTEXT_PROFILE_MASK, (int)SDL_GLProfile.SDL_GL_CONTEXT_PROFILE_CORE);
        _window = SDL_CreateWindow("Film", width, height, SDL_WindowFlags.SDL_WINDOW_OPENGL);
        Check(_window != null);
        _context = SDL_GL_CreateContext(_window);
        Check(_context != null);
        _renderer = new GlRenderer(GL.GetApi(name => SDL_GL_GetProcAddress(name)), static _ => { });
    }

    public void Expect(Texture texture) => _renderer.Expect(texture);

    public void Draw(DrawList frame)
    {
        _renderer.Draw(frame);
        if (_size == (frame.Width, frame.Height))
            return;

        // A larger window may need larger copies of the pictures, which are decoded on another thread.
        _size = (frame.Width, frame.Height);
        // The wait has no time limit. Drawing again afterwards replaces the first attempt, which
        // may have used textures that weren't ready. As _size starts at (0, 0), the first frame
        // normally takes this path too.
        foreach (var batch in frame.Batches)
            SpinWait.SpinUntil(() => batch.Texture.IsUnpacked);
        _renderer.Draw(frame);
    }

    public Texture Capture() => _renderer.Capture();

    public void Present(Pacing pacing)
    {
    }

    public FilmPicture Take(DrawList frame)
    {
        Draw(frame);
        var (width, height, pixels) = _renderer.Read();
        return new FilmPicture(width, height, pixels);
    }

    public void Dispose()
    {
        SDL_GL_DestroyContext(_context);
        SDL_DestroyWindow(_window);
        SDL_QuitSubSystem(SDL_InitFlags.SDL_INIT_VIDEO);
    }

    /// <summary>
    /// Must directly follow the SDL call it checks, since a later call could replace the message of
    /// SDL_GetError.
    /// </summary>
    private static void Check(bool worked)
    {
        if (!worked)
            throw new InvalidOperationException(SDL_GetError());
    }
}
