namespace Zorlane.Engine.Config;

/// <summary>Adds a new element at the end of a list.</summary>
public sealed class ZoAddAddLastCommand : ZoCommand
{
    public readonly ZoJsonValue Content = new();

    public ZoAddAddLastCommand()
    {
    }

    public ZoAddAddLastCommand(ZoJsonNode content)
    {
        Content.SetDefault(content, applyNow: true);
    }
}
