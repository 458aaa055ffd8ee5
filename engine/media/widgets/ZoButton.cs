/*
 * Extends the host's button so that each pointer event, once the host has handled it, goes to
 * ZoButtonEvents with the two clips, which informs the state in InputManager.
 */
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Media;

public class ZoButton : Button, IZoButton
{
    [FromTemplate] private ZoAudioClip? _buttonPressedAudio;
    [FromTemplate] private ZoAudioClip? _buttonClickedAudio;

    public ZoState? InputManager { get; set; }

    public bool interactable
    {
        get => Interactable;
        set => Interactable = value;
    }

    public override void OnPointer(PointerEvent e)
    {
        base.OnPointer(e);
        ZoButtonEvents.Report(this, e, CanReact, _buttonPressedAudio, _buttonClickedAudio);
    }
}
