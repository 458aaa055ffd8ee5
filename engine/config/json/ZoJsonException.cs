namespace Zorlane.Engine.Config;

/// <summary>Thrown for a text that isn't valid JSON. Line and column, counted from 1, give the position of the error.</summary>
public sealed class ZoJsonException(string reason, int line, int column, Exception? inner = null)
    : Exception($"line {line}, column {column}: {reason}", inner)
{
    public int Line { get; } = line;
    public int Column { get; } = column;
}
