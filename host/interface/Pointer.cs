using System.Numerics;

namespace Zorlane.Host;

/// <summary>The state of the mouse or finger in this frame.</summary>
public sealed class Pointer
{
    internal Pointer()
    {
    }

    /// <summary>In pixels from the window's lower left corner.</summary>
    public Vector2 Pixels { get; internal set; }

    /// <summary>True while the primary button is held.</summary>
    public bool IsDown { get; internal set; }

    /// <summary>True if the primary button's release was delivered in this frame.</summary>
    public bool WentUp { get; internal set; }

    internal PointerRules? Rules { get; set; }
}
