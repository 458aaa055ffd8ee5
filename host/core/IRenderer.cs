namespace Zorlane.Host;

/// <summary>Shows finished frames.</summary>
public interface IRenderer
{
    /// <summary>Called when a texture was read and will soon be drawn, so that it can be unpacked.</summary>
    void Expect(Texture texture)
    {
    }

    void Draw(DrawList frame);

    /// <summary>Returns the last drawn picture.</summary>
    Texture Capture();

    /// <summary>Shows the drawn picture, then waits for the display or the clock.</summary>
    void Present(Pacing pacing);
}
