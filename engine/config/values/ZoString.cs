using Zorlane.Engine.Core;

namespace Zorlane.Engine.Config;

/// <summary>A text or null.</summary>
public class ZoString : ZoValueType<string?>
{
    public ZoString(ZoValidityChecks checks = ZoValidityChecks.Default) : base(checks)
    {
    }

    public ZoString(string? defaultValue, ZoValidityChecks checks = ZoValidityChecks.Default) : base(defaultValue, checks)
    {
    }

    public ZoString(ZoValidator? validator) : base(validator)
    {
    }

    public ZoString(string? defaultValue, ZoValidator? validator) : base(defaultValue, validator)
    {
    }

    public override ZoValueNativeType NativeType => ZoValueNativeType.String;
    public override bool IsEmpty => Value is "";
    public override string? AsString => Value;

    public ZoString SetMergeRule(ZoMergeRule rule)
    {
        MergeRule = rule;
        return this;
    }

    public new ZoString DisableSync() => (ZoString)base.DisableSync();

    public override void SetToDefault(ZoValueSource source) => SetValueInternal(GetDefault(null), source);

    protected override ZoJsonNode ToNode() => Value is null ? ZoJsonNull.Instance : new ZoJsonString(Value);
    protected override string? FromNode(ZoJsonNode? node) => CastJsonNode<ZoJsonString>(node).Value;
    protected override double ToOrder(string? value) => 0;

    protected override string? Merge(string? currentValue, string? newValue, out bool changed)
    {
        if (MergeRule == ZoMergeRule.Custom)
            return CustomMerge(currentValue, newValue, out changed);
        if (MergeRule is < ZoMergeRule.Default or > ZoMergeRule.Custom)
            ZoDebug.LogError("Invalid ZoMergeRule value=" + MergeRule);
        changed = true;
        return newValue;
    }
}
