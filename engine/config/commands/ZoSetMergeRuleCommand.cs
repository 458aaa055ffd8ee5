namespace Zorlane.Engine.Config;

/// <summary>Sets how later copies merge into the value.</summary>
public sealed class ZoSetMergeRuleCommand : ZoCommand
{
    public readonly ZoStringBackedEnum<ZoMergeRule> Rule = new(ZoEnumType.Sequential);

    public ZoSetMergeRuleCommand()
    {
    }

    public ZoSetMergeRuleCommand(ZoMergeRule rule)
    {
        Rule.SetDefault(rule, applyNow: true);
    }
}
