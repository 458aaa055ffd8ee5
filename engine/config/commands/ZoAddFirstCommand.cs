namespace Zorlane.Engine.Config;

/// <summary>Puts a new element before a list's first.</summary>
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
