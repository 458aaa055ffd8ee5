namespace Zorlane.Host;

/// <summary>An error for authors to correct: its place, the content found there and the correct content.</summary>
public sealed record ContentFault(string File, int Line, string Place, string Message)
{
    public override string ToString() => Place.Length > 0 ? $"{File}:{Line} {Place}: {Message}" : $"{File}:{Line}: {Message}";
}
