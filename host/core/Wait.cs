namespace Zorlane.Host;

public readonly record struct Wait
{
    public static Wait Frame => throw null!;
    public static Wait EndOfFrame => throw null!;
    public static Wait Seconds(float gameTime) => throw null!;
}
