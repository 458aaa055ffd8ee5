using System.Numerics;

namespace Zorlane.Host;

/// <summary>The state of the mouse or the finger in this frame.</summary>
public sealed class Pointer
{
    private readonly PointerRouter _router;

    internal Pointer(GameHost host) => _router = new PointerRouter(host, this);

    /// <summary>The position from the window's lower left corner.</summary>
    public Vector2 Pixels { get; internal set; }

    /// <summary>Whether the primary button is held.</summary>
    public bool IsDown { get; internal set; }

    /// <summary>Whether the release of the primary button was delivered in this frame.</summary>
    public bool WentUp { get; internal set; }

    internal PointerRules? Rules { get; set; }

    internal void Hear(in WindowEvent e) => _router.Hear(e);

    internal void Deliver() => _router.Deliver();
}
