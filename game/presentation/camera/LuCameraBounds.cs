using Zorlane.Host;

namespace Lumbrel.Presentation;

/// <summary>Shows authors the view of a camera. It has no effect in the game.</summary>
public sealed class LuCameraBounds : Component;
