namespace Zorlane.Host;

public sealed partial class GameHost
{
    internal Layout Layout { get; } = new();

    partial void HearInput(in WindowEvent e)
    {
        if (e.Kind is WindowEventKind.KeyDown or WindowEventKind.KeyUp or WindowEventKind.Typed)
            Keys.Hear(e);
        else
            Pointer.Hear(e);
    }

    partial void HearFocus(bool gained)
    {
        if (!gained)
            Keys.ReleaseAll();
    }

    partial void DeliverInput()
    {
        Layout.Arrange();
        Keys.Deliver();
        Pointer.Deliver();
    }

    partial void LayOut()
    {
        Layout.Refresh();
        Layout.Arrange();
    }
}
