namespace Zorlane.Host;

/// <summary>A fault in a content file: where it is, what was found and what would be right.</summary>
public sealed record ContentFault(string File, int Line, string Place, string Message)
{
    /// <summary>The asset that the file refers to and can't use, without "Assets/". Null if the fault isn't about a reference.</summary>
    public string? Reference { get; init; }

    public override string ToString() => Place.Length > 0 ? $"{File}:{Line} {Place}: {Message}" : $"{File}:{Line}: {Message}";
}
