using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Shows authors what a camera will see. It does nothing in the game.</summary>
public sealed class LuCameraBounds : Component;
