using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>Removes its object from the game, with all below it.</summary>
public sealed class ZoCheat : Component
{
    protected override void OnWake() => Object.Destroy();
}
