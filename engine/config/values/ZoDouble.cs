using System.Globalization;
using Zorlane.Engine.Core;

namespace Zorlane.Engine.Config;

/// <summary>A double-precision number. Every number whose kind isn't fixed by a schema is one.</summary>
public class ZoDouble : ZoValueType<double>
{
    public ZoDouble(ZoValidityChecks checks = ZoValidityChecks.Default) : base(checks)
    {
    }

    public ZoDouble(double defaultValue, ZoValidityChecks checks = ZoValidityChecks.Default) : base(defaultValue, checks)
    {
    }

    public ZoDouble(ZoValidator? validator) : base(validator)
    {
    }

    public ZoDouble(double defaultValue, ZoValidator? validator) : base(defaultValue, validator)
    {
    }

    public override ZoValueNativeType NativeType => ZoValueNativeType.Double;
    public override double AsDouble => Value;
    public override string AsString => Value.ToString(CultureInfo.InvariantCulture);

    public ZoDouble SetMergeRule(ZoMergeRule rule)
    {
        MergeRule = rule;
        return this;
    }

    public override void SetToDefault(ZoValueSource source) => SetValueInternal(GetDefault(Validator.IsRanged ? Validator.MinValue : 0), source);

    protected override ZoJsonNode ToNode() => new ZoJsonNumber(Value);
    protected override double FromNode(ZoJsonNode? node) => CastJsonNode<ZoJsonNumber>(node).Value;
    protected override double ToOrder(double value) => value;

    /// <summary>
    /// Whether the new one of two numbers replaces the current one. All kinds that compare by a number use this. For Max and Min,
    /// equal numbers count as unchanged.
    /// </summary>
    public static bool Merge(double currentValue, double newValue, ZoMergeRule rule, out bool changed)
    {
        switch (rule)
        {
            case ZoMergeRule.Max:
                changed = newValue > currentValue;
                break;
            case ZoMergeRule.Min:
                changed = newValue < currentValue;
                break;
            case ZoMergeRule.Default or ZoMergeRule.Replace or ZoMergeRule.MergeChildren:
                changed = true;
                break;
            case ZoMergeRule.Custom:
                throw new ArgumentException("Custom MergeRule is not supported by this method.");
            default:
                ZoDebug.LogError("Invalid ZoMergeRule value=" + rule);
                changed = true;
                break;
        }
        return changed;
    }
}
