using System.Globalization;

namespace Zorlane.Engine.Config;

/// <summary>A point in time, always stored and written in UTC. A text without Z or offset counts as local time.</summary>
public class ZoDateTime : ZoValueType<DateTime>
{
    public ZoDateTime(ZoValidityChecks checks = ZoValidityChecks.Default) : base(checks)
    {
    }

    public ZoDateTime(DateTime defaultValue, ZoValidityChecks checks = ZoValidityChecks.Default) : base(defaultValue, checks)
    {
    }

    public ZoDateTime(ZoValidator? validator) : base(validator)
    {
    }

    public ZoDateTime(DateTime defaultValue, ZoValidator? validator) : base(defaultValue, validator)
    {
    }

    public override ZoValueNativeType NativeType => ZoValueNativeType.UtcDateTime;

    public ZoDateTime SetMergeRule(ZoMergeRule rule)
    {
        MergeRule = rule;
        return this;
    }

    public new ZoDateTime DisableSync() => (ZoDateTime)base.DisableSync();

    public override string AsString => ToIso8601Utc(Value);
    public DateTime ValueAsLocalTime => Value.ToLocalTime();

    /// <summary>Converted to UTC before the comparison, because the same clock time in another zone is another point in time.</summary>
    public new DateTime Value
    {
        get => base.Value;
        set => base.Value = value.ToUniversalTime();
    }

    public static string ToIso8601Utc(DateTime date) => date.ToUniversalTime().ToString("o", CultureInfo.InvariantCulture);

    /// <summary>An empty text gives the earliest date.</summary>
    public static DateTime FromIso8601Utc(string? text) =>
        (string.IsNullOrEmpty(text) ? DateTime.MinValue : DateTime.Parse(text, CultureInfo.InvariantCulture, DateTimeStyles.RoundtripKind)).ToUniversalTime();

    public override void SetToDefault(ZoValueSource source) => SetValueInternal(GetDefault(DateTime.MinValue), source);

    public override void SetValueInternal(DateTime value, ZoValueSource source) => base.SetValueInternal(value.ToUniversalTime(), source);

    protected override ZoJsonNode ToNode() => new ZoJsonString(AsString);
    protected override DateTime FromNode(ZoJsonNode? node) => FromIso8601Utc(CastJsonNode<ZoJsonString>(node).Value);
    protected override double ToOrder(DateTime value) => value.Ticks;
}
