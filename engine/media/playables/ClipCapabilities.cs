namespace Zorlane.Engine.Media;

/// <summary>What an author may do with a clip on a timeline.</summary>
[Flags]
public enum ClipCapabilities
{
    None = 0,
    SpeedMultiplier = 8,
    Blending = 16,
}
