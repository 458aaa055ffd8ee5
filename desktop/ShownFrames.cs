using Zorlane.Host;

namespace Lumbrel.Desktop;

/// <summary>
/// Leaves out the drawing of frames that nobody can see: while screens are switched, the game plays more frames than the display
/// shows. A frame that is captured is always drawn.
/// </summary>
/// <param name="isDue">Whether the display can show another picture.</param>
/// <param name="wait">Waits until the next frame is due, without showing this one.</param>
internal sealed class ShownFrames(IRenderer renderer, Func<bool> isDue, Action<Pacing> wait) : IRenderer
{
    private DrawList? _leftOut;

    public void Expect(Texture texture) => renderer.Expect(texture);

    public void Draw(DrawList frame)
    {
        _leftOut = isDue() ? null : frame;
        if (_leftOut is null)
            renderer.Draw(frame);
    }

    public Texture Capture()
    {
        if (_leftOut is not null)
            renderer.Draw(_leftOut);
        _leftOut = null;
        return renderer.Capture();
    }

    public void Present(Pacing pacing)
    {
        if (_leftOut is null)
            renderer.Present(pacing);
        else
            wait(pacing);
    }
}
