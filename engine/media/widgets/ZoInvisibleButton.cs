using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>An invisible button that reacts to the pointer over its rectangle.</summary>
public class ZoInvisibleButton : Widget, IZoButton
{
    [FromTemplate] private ZoAudioClip? _buttonPressedAudio;
    [FromTemplate] private bool _interactable = true;

    public ZoState? InputManager { get; set; }

    public bool interactable
    {
        get => _interactable;
        set => _interactable = value;
    }

    public override void OnPointer(PointerEvent e)
    {
        base.OnPointer(e);
        ZoButtonEvents.Report(this, e, EnabledInTree && _interactable, _buttonPressedAudio);
    }
}
