namespace Zorlane.Host.Headless;

/// <summary>Keeps the list that it should draw. A captured picture is black.</summary>
internal sealed class HeadlessRenderer(IWindow window) : IRenderer
{
    public DrawList? Drawn { get; private set; }

    public void Draw(DrawList frame) => Drawn = frame;

    public Texture Capture() => new(window.Width, window.Height, new byte[window.Width * window.Height * 4]);

    public void Present(Pacing pacing)
    {
    }
}
