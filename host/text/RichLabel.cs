namespace Zorlane.Host;

/// <summary>
/// A text with the tags b, i, color and size. The class isn't derived from <see cref="Label"/>, so a search for one doesn't find
/// the other.
/// </summary>
public sealed class RichLabel : TextDrawable
{
    private protected override bool IsRich => true;
}
