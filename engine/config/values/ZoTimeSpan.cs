using System.Globalization;

namespace Zorlane.Engine.Config;

/// <summary>A duration, written as <c>[d.]hh:mm:ss[.fffffff]</c>. A plain number means days.</summary>
public class ZoTimeSpan : ZoValueType<TimeSpan>
{
    public ZoTimeSpan(ZoValidityChecks checks = ZoValidityChecks.Default) : base(checks)
    {
    }

    public ZoTimeSpan(TimeSpan defaultValue, ZoValidityChecks checks = ZoValidityChecks.Default) : base(defaultValue, checks)
    {
    }

    public ZoTimeSpan(ZoValidator? validator) : base(validator)
    {
    }

    public ZoTimeSpan(TimeSpan defaultValue, ZoValidator? validator) : base(defaultValue, validator)
    {
    }

    public override ZoValueNativeType NativeType => ZoValueNativeType.TimeSpan;

    public ZoTimeSpan SetMergeRule(ZoMergeRule rule)
    {
        MergeRule = rule;
        return this;
    }

    public override string AsString => Value.ToString("c", CultureInfo.InvariantCulture);
    public string GetSummaryString() => AsString;
    public bool ChildRequiresUpload(ZoValue child) => RequiresUpload(dirtyOnly: true);

    public override void SetToDefault(ZoValueSource source) => SetValueInternal(GetDefault(TimeSpan.Zero), source);

    protected override ZoJsonNode ToNode() => new ZoJsonString(AsString);
    protected override double ToOrder(TimeSpan value) => value.Ticks;

    protected override TimeSpan FromNode(ZoJsonNode? node) =>
        TimeSpan.TryParse(CastJsonNode<ZoJsonString>(node).Value, CultureInfo.InvariantCulture, out var span)
            ? span
            : throw new ZoValidationException("Could not parse timeSpan string.");
}
