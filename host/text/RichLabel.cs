namespace Zorlane.Host;

/// <summary>Looks like a <see cref="Label"/>, but a search for one kind doesn't find the other. It knows tags: b, i, color, size.</summary>
public sealed class RichLabel : TextDrawable
{
    private protected override bool IsRich => true;
}
