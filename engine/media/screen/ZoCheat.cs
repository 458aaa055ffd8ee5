using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>Removes its object and all children from the game.</summary>
public sealed class ZoCheat : Component
{
    protected override void OnWake() => Object.Destroy();
}
