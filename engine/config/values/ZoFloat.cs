/*
 * Stores a float while JSON nodes, limits and merge order work in double, so values widen on the
 * way out and narrow on the way in.
 */
using System.Globalization;

namespace Zorlane.Engine.Config;

/// <summary>A single-precision number.</summary>
public class ZoFloat : ZoValueType<float>
{
    public ZoFloat(ZoValidityChecks checks = ZoValidityChecks.Default) : base(checks)
    {
    }

    public ZoFloat(float defaultValue, ZoValidityChecks checks = ZoValidityChecks.Default) : base(defaultValue, checks)
    {
    }

    public ZoFloat(ZoValidator? validator) : base(validator)
    {
    }

    public ZoFloat(float defaultValue, ZoValidator? validator) : base(defaultValue, validator)
    {
    }

    public override ZoValueNativeType NativeType => ZoValueNativeType.Float;
    public override double AsDouble => Value;
    public override string AsString => Value.ToString(CultureInfo.InvariantCulture);

    public ZoFloat SetMergeRule(ZoMergeRule rule)
    {
        MergeRule = rule;
        return this;
    }

    /// <summary>
    /// A ranged value without its own default starts at the lower limit, because 0 may lie outside:
    /// limits 0.5 to 2 give 0.5.
    /// </summary>
    public override void SetToDefault(ZoValueSource source) => SetValueInternal(GetDefault(Validator.IsRanged ? (float)Validator.MinValue : 0), source);

    /// <summary>
    /// Widening is exact but shows more digits: 0.1f is written as 0.10000000149011612 and narrows
    /// back to the same float.
    /// </summary>
    protected override ZoJsonNode ToNode() => new ZoJsonNumber(Value);
    protected override float FromNode(ZoJsonNode? node) => (float)CastJsonNode<ZoJsonNumber>(node).Value;
    protected override double ToOrder(float value) => value;
}
