namespace Zorlane.Engine.Config;

/// <summary>Lays content over the value, which may be a command set again; without content the value becomes undefined.</summary>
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
