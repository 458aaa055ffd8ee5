using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>A button in the world, which reacts to the pointer over the pick area of its object.</summary>
public abstract class ZoColliderButton : Component, IZoButton
{
    [FromTemplate] private bool _interactable = true;

    public ZoState? InputManager { get; set; }

    public bool interactable
    {
        get => _interactable;
        set => _interactable = value;
    }

    public void OnPointer(PointerEvent e) => ZoButtonEvents.Report(this, e, EnabledInTree && _interactable);
}
