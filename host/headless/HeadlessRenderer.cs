namespace Zorlane.Host.Headless;

/// <summary>Keeps the list that it should draw. A captured picture is black, unless a real renderer stands behind this one.</summary>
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
