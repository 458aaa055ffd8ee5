namespace Zorlane.Host;

public sealed class Texture : Asset
{
    public Texture(int width, int height, byte[] rgba) => throw null!;
    public int Width { get; } = default!;
    public int Height { get; } = default!;
}
