namespace Zorlane.Host;

/// <summary>A method that a clip calls by name on its animator's object at this time.</summary>
internal readonly record struct ClipCall(float Time, string Operation, object? Argument);
