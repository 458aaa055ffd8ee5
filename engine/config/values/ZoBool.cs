/*
 * Stores a boolean config value and supplies what the generic base needs for it: the JSON form,
 * the fallback default and a rank for merging.
 */
namespace Zorlane.Engine.Config;

/// <summary>True or false.</summary>
public class ZoBool : ZoValueType<bool>
{
    public ZoBool(ZoValidityChecks checks = ZoValidityChecks.Default) : base(checks)
    {
    }

    public ZoBool(bool defaultValue, ZoValidityChecks checks = ZoValidityChecks.Default) : base(defaultValue, checks)
    {
    }

    public ZoBool(ZoValidator? validator) : base(validator)
    {
    }

    public ZoBool(bool defaultValue, ZoValidator? validator) : base(defaultValue, validator)
    {
    }

    public override ZoValueNativeType NativeType => ZoValueNativeType.Bool;
    public override bool AsBool => Value;

    public ZoBool SetMergeRule(ZoMergeRule rule)
    {
        MergeRule = rule;
        return this;
    }

    public new ZoBool DisableSync() => (ZoBool)base.DisableSync();

    /// <summary>
    /// Without a default of its own, the value falls back to false.
    /// </summary>
    public override void SetToDefault(ZoValueSource source) => SetValueInternal(GetDefault(false), source);

    protected override ZoJsonNode ToNode() => new ZoJsonBool(Value);
    protected override bool FromNode(ZoJsonNode? node) => CastJsonNode<ZoJsonBool>(node).Value;
    /// <summary>
    /// Ranks true above false. By the comparison in ZoDouble.Merge, Max lets true replace false (1
    /// &gt; 0), and Min the reverse.
    /// </summary>
    protected override double ToOrder(bool value) => value ? 1 : 0;
}
