namespace Zorlane.Host;

public class Button : Widget
{
    /// <summary>Raised by a click. A notice is put away wherever the press ends.</summary>
    public event Action? Clicked;

    public override void OnPointer(PointerEvent e)
    {
        base.OnPointer(e);
        if (e.Button == 0 && e.Kind == (IsNotice ? PointerEventKind.Up : PointerEventKind.Click) && CanReact)
            Clicked?.Invoke();
    }
}
