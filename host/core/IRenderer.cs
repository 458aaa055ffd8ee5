namespace Zorlane.Host;

/// <summary>Shows finished frames.</summary>
public interface IRenderer
{
    /// <summary>A texture was read and will soon be drawn: the time to let it unpack.</summary>
    void Expect(Texture texture)
    {
    }

    void Draw(DrawList frame);

    /// <summary>What was drawn last.</summary>
    Texture Capture();

    /// <summary>Shows what was drawn, then waits for the display or the clock.</summary>
    void Present(Pacing pacing);
}
