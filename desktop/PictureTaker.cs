using System.Diagnostics;
using Zorlane.Host;
using static SDL.SDL3;

namespace Lumbrel.Desktop;

/// <summary>A renderer that, after some seconds, also writes the current frame to a file and ends the game.</summary>
internal sealed class PictureTaker(GlRenderer renderer, string file, double seconds) : IRenderer
{
    private readonly Stopwatch _played = Stopwatch.StartNew();

    public void Expect(Texture texture) => renderer.Expect(texture);

    public void Draw(DrawList frame) => renderer.Draw(frame);

    public Texture Capture() => renderer.Capture();

    public void Present(Pacing pacing)
    {
        if (_played.Elapsed.TotalSeconds >= seconds)
        {
            var (width, height, pixels) = renderer.Read();
            Write(width, height, pixels, file);
            GameHost.Current.Quit();
        }
        renderer.Present(pacing);
    }

    /// <param name="pixels">Four bytes per pixel, top row first. The fourth is ignored, since a window has no
    /// transparency.</param>
    public static unsafe void Write(int width, int height, byte[] pixels, string file)
    {
        fixed (byte* first = pixels)
        {
            var picture = SDL_CreateSurfaceFrom(width, height, SDL_PIXELFORMAT_RGBX32, (nint)first, width * 4);
            bool isWritten = SDL_SavePNG(picture, file);
            SDL_DestroySurface(picture);
            if (!isWritten)
                throw new IOException($"The picture {file} can't be written: {SDL_GetError()}.");
        }
    }
}
