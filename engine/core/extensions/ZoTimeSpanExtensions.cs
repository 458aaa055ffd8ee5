namespace Zorlane.Engine.Core;

/// <summary>
/// Arithmetic in whole ticks, rounded toward zero. Not extension methods, because the library's own ones, which round
/// differently, would take precedence.
/// </summary>
public static class ZoTimeSpanExtensions
{
    public static TimeSpan Multiply(TimeSpan timeSpan, long factor) => new(unchecked(timeSpan.Ticks * factor));

    public static TimeSpan Multiply(TimeSpan timeSpan, double factor) => new((long)(timeSpan.Ticks * factor));

    public static TimeSpan Divide(TimeSpan timeSpan, long factor) => new(timeSpan.Ticks / factor);

    public static TimeSpan Divide(TimeSpan timeSpan, double factor) => new((long)(timeSpan.Ticks / factor));
}
