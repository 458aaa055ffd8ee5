namespace Zorlane.Host;

/// <summary>What a routine waits for before it continues.</summary>
public readonly record struct Wait
{
    public static Wait Frame => default;

    public static Wait EndOfFrame => new() { IsForEndOfFrame = true };

    internal float Length { get; private init; }

    internal bool IsForEndOfFrame { get; private init; }

    public static Wait Seconds(float gameTime) => new() { Length = gameTime };
}
