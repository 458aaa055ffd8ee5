namespace Zorlane.Host;

public sealed class Keys
{
    internal Keys(GameHost host)
    {
    }

    public bool WentDown(Key key) => throw null!;
    public bool IsHeld(Key key) => throw null!;
    public bool WentUp(Key key) => throw null!;
}
