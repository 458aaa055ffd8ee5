namespace Zorlane.Host;

public readonly record struct Wait
{
    private enum Kind { Frame, Seconds, EndOfFrame }

    private readonly Kind _kind;
    private readonly float _seconds;

    private Wait(Kind kind, float seconds = 0)
    {
        _kind = kind;
        _seconds = seconds;
    }

    public static Wait Frame => new(Kind.Frame);

    public static Wait EndOfFrame => new(Kind.EndOfFrame);

    public static Wait Seconds(float gameTime) => new(Kind.Seconds, gameTime);

    internal bool IsForEndOfFrame => _kind == Kind.EndOfFrame;

    internal float Length => _seconds;
}
