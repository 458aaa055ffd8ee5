using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Media;

/// <summary>An invisible button that reacts to the pointer over its rectangle.</summary>
public class ZoInvisibleButton : Widget, IZoButton
{
    [FromTemplate] private ZoAudioClip? _buttonPressedAudio;

    public ZoState? InputManager { get; set; }

    public bool interactable
    {
        get => Interactable;
        set => Interactable = value;
    }

    /// <summary>Only if the same object has a picture, such as the shade behind a dialog.</summary>
    public override bool IsSeen => Object.Get<Drawable>() is not null;

    public override void OnPointer(PointerEvent e)
    {
        base.OnPointer(e);
        ZoButtonEvents.Report(this, e, EnabledInTree && Interactable, _buttonPressedAudio);
    }
}
