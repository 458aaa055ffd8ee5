using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>Marks the camera that shows the interface.</summary>
public sealed class ZoUseCameraForUI : Component;
