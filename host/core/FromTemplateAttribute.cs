namespace Zorlane.Host;

public sealed class FromTemplateAttribute : Attribute
{
    public bool Alone { get; init; } = default!;
}
