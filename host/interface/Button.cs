namespace Zorlane.Host;

public class Button : Widget
{
    public event Action? Clicked { add => throw null!; remove => throw null!; }
}
