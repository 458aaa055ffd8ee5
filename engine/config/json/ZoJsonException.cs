namespace Zorlane.Engine.Config;

/// <summary>A text isn't JSON; line and column, counted from 1, say where it stops being so.</summary>
public sealed class ZoJsonException(string reason, int line, int column, Exception? inner = null)
    : Exception($"line {line}, column {column}: {reason}", inner)
{
    public int Line { get; } = line;
    public int Column { get; } = column;
}
