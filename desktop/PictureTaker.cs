using System.Diagnostics;
using Zorlane.Host;

namespace Lumbrel.Desktop;

/// <summary>Draws like the renderer; after some seconds it writes what the player sees into a file and ends the game.</summary>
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
            PngWriter.Write(file, width, height, pixels);
            GameHost.Current.Quit();
        }
        renderer.Present(pacing);
    }
}
