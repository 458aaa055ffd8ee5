namespace Zorlane.Host.Headless;

/// <summary>Keeps the last draw list instead of drawing it. A captured picture is black unless a real renderer is given.</summary>
internal sealed class HeadlessRenderer(IWindow window, IRenderer? real = null) : IRenderer
{
    public DrawList? Drawn { get; private set; }

    public void Expect(Texture texture) => real?.Expect(texture);

    public void Draw(DrawList frame) => Drawn = frame;

    public Texture Capture()
    {
        if (real is null || Drawn is null)
            return new Texture(window.Width, window.Height, new byte[window.Width * window.Height * 4]);
        real.Draw(Drawn);
        return real.Capture();
    }

    public void Present(Pacing pacing)
    {
    }
}
