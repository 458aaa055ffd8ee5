using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>Marks the camera that sees the interface.</summary>
public sealed class ZoUseCameraForUI : Component;
