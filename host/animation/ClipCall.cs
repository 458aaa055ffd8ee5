namespace Zorlane.Host;

/// <summary>An operation that a clip calls by name on its animator's object when the time is reached.</summary>
internal readonly record struct ClipCall(float Time, string Operation, object? Argument);
