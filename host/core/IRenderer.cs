namespace Zorlane.Host;

/// <summary>Shows finished frames.</summary>
public interface IRenderer
{
    /// <summary>Called when a texture has been read and will soon be drawn, so that the renderer can begin to decode it.</summary>
    void Expect(Texture texture)
    {
    }

    void Draw(DrawList frame);

    /// <summary>Returns the frame that was drawn last.</summary>
    Texture Capture();

    /// <summary>Shows the drawn picture, then waits for the display or the clock.</summary>
    void Present(Pacing pacing);
}
