using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>Marks objects that a scene only needs when it is played alone.</summary>
public sealed class ZoEditorOnly : Component
{
    [FromTemplate] private PointerRules? _eventSystem;

    protected override void OnWake()
    {
        if (Host.Scenes.Loaded.Count > 1)
            Object.Destroy();
        else if (_eventSystem.IsAlive())
            _eventSystem.Enabled = true;
    }
}
