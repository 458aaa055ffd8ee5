namespace Zorlane.Host;

public interface IRenderer
{
    void Draw(DrawList frame);
    Texture Capture();
    void Present(Pacing pacing);
}
