namespace Zorlane.Engine.Config;

/// <summary>
/// Merges content into the value. The content may again be a command set. Without content the value becomes undefined.
/// </summary>
public sealed class ZoApplyValueCommand : ZoCommand
{
    public readonly ZoJsonValue Content = new(ZoValidityChecks.Optional);

    public ZoApplyValueCommand()
    {
    }

    public ZoApplyValueCommand(ZoJsonNode? content)
    {
        if (content is not null)
            Content.SetDefault(content, applyNow: true);
    }

    public ZoApplyValueCommand(string json) : this(ZoJsonNode.Parse(json))
    {
    }
}
