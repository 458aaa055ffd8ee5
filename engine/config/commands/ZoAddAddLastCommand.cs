namespace Zorlane.Engine.Config;

/// <summary>Puts a new element after a list's last.</summary>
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
