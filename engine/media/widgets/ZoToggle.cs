using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Media;

public class ZoToggle : Toggle, IZoButton
{
    private static readonly int IsOnParameter = NameHash.Of("IsOn");

    [FromTemplate] private ZoAudioClip? _buttonPressedAudio;

    public ZoState? InputManager { get; set; }

    public bool interactable
    {
        get => Interactable;
        set => Interactable = value;
    }

    /// <summary>Whether the toggle is on and its group doesn't allow all of them to be off.</summary>
    private bool HasToStayOn => IsOn && Group.IsAlive() && !Group.AllowAllOff;

    public bool GetIsOn() => IsOn;

    public void SetIsOn(bool setOn)
    {
        IsOn = setOn;
        ShowIsOn();
    }

    /// <summary>The toggle changes before the state receives the click.</summary>
    public override void OnPointer(PointerEvent e)
    {
        if (HasToStayOn && e.Kind is PointerEventKind.Down or PointerEventKind.Click)
            return;
        base.OnPointer(e);
        if (e is { Kind: PointerEventKind.Click, Button: 0 } && CanReact)
            ShowIsOn();
        ZoButtonEvents.Report(this, e, CanReact, _buttonPressedAudio);
    }

    private void ShowIsOn()
    {
        if (Look == WidgetLook.Animation && Animator.IsAlive())
            Animator.Set(IsOnParameter, IsOn);
    }
}
