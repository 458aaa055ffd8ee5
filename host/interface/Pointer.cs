using System.Numerics;

namespace Zorlane.Host;

/// <summary>The mouse or the finger as of this frame.</summary>
public sealed class Pointer
{
    private readonly PointerRouter _router;

    internal Pointer(GameHost host) => _router = new PointerRouter(host, this);

    /// <summary>From the window's lower left corner.</summary>
    public Vector2 Pixels { get; internal set; }

    /// <summary>The primary button is held.</summary>
    public bool IsDown { get; internal set; }

    /// <summary>The primary button's release was delivered in this frame.</summary>
    public bool WentUp { get; internal set; }

    internal PointerRules? Rules { get; set; }

    internal void Hear(in WindowEvent e) => _router.Hear(e);

    internal void Deliver() => _router.Deliver();
}
