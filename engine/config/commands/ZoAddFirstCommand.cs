namespace Zorlane.Engine.Config;

/// <summary>Adds a new element at the beginning of a list.</summary>
public sealed class ZoAddFirstCommand : ZoCommand
{
    public readonly ZoJsonValue Content = new();

    public ZoAddFirstCommand()
    {
    }

    public ZoAddFirstCommand(ZoJsonNode content)
    {
        Content.SetDefault(content, applyNow: true);
    }
}
