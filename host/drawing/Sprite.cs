using System.Numerics;

namespace Zorlane.Host;

public sealed class Sprite : Asset
{
    public Vector2 Size { get; } = default!;
    public Texture Texture { get; } = default!;
}
