using System.Numerics;

namespace Zorlane.Host;

public sealed class Pointer
{
    internal Pointer(GameHost host)
    {
    }

    public Vector2 Pixels { get; } = default!;
    public bool IsDown { get; } = default!;
    public bool WentUp { get; } = default!;
}
