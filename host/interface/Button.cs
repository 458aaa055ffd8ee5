namespace Zorlane.Host;

public class Button : Widget
{
    public event Action? Clicked;

    public override void OnPointer(PointerEvent e)
    {
        base.OnPointer(e);
        if (e is { Kind: PointerEventKind.Click, Button: 0 } && CanReact)
            Clicked?.Invoke();
    }
}
