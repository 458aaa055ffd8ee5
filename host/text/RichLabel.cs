namespace Zorlane.Host;

/// <summary>
/// Looks like a <see cref="Label"/>, but searches for one kind don't find the other. It supports the tags b, i, color and size.
/// </summary>
public sealed class RichLabel : TextDrawable
{
    private protected override bool IsRich => true;
}
