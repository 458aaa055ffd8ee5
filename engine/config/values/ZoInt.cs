using System.Globalization;

namespace Zorlane.Engine.Config;

/// <summary>A whole number. A fraction in a file is cut off.</summary>
public class ZoInt : ZoValueType<int>
{
    public ZoInt(ZoValidityChecks checks = ZoValidityChecks.Default) : base(checks)
    {
    }

    public ZoInt(int defaultValue, ZoValidityChecks checks = ZoValidityChecks.Default) : base(defaultValue, checks)
    {
    }

    public ZoInt(ZoValidator? validator) : base(validator)
    {
    }

    public ZoInt(int defaultValue, ZoValidator? validator) : base(defaultValue, validator)
    {
    }

    public override ZoValueNativeType NativeType => ZoValueNativeType.Int;
    public override double AsDouble => Value;
    public override string AsString => Value.ToString(CultureInfo.InvariantCulture);

    public ZoInt SetMergeRule(ZoMergeRule rule)
    {
        MergeRule = rule;
        return this;
    }

    public new ZoInt DisableSync() => (ZoInt)base.DisableSync();

    public override void SetToDefault(ZoValueSource source) => SetValueInternal(GetDefault(Validator.IsRanged ? (int)Validator.MinValue : 0), source);

    protected override ZoJsonNode ToNode() => new ZoJsonNumber(Value);
    protected override int FromNode(ZoJsonNode? node) => (int)CastJsonNode<ZoJsonNumber>(node).Value;
    protected override double ToOrder(int value) => value;
}
