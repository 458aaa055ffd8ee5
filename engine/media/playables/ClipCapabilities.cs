namespace Zorlane.Engine.Media;

/// <summary>The operations that an author can apply to a clip on a timeline.</summary>
[Flags]
public enum ClipCapabilities
{
    None = 0,
    SpeedMultiplier = 8,
    Blending = 16,
}
