/*
 * Rejects dates outside two fixed bounds. The check runs as the custom step of
 * ZoValidator.CheckIsValid, so undefined and empty values are settled before it, and a failure
 * leaves its reason for GetValidationMessage.
 */
using System.Globalization;

namespace Zorlane.Engine.Config;

/// <summary>Bounds a <see cref="ZoDateTime"/>, both ends included.</summary>
public class ZoDateTimeValidator : ZoValidator
{
    /// <summary>
    /// DateTime comparisons ignore the kind of time, and ZoDateTime converts its values to UTC, so
    /// both bounds should be given in UTC.
    /// </summary>
    public ZoDateTimeValidator(DateTime min, DateTime max, ZoValidityChecks checks = ZoValidityChecks.Default) : base(checks)
    {
        if (min > max)
            throw new ArgumentException("min > max: min=" + ToText(min) + "; max=" + ToText(max));
        Min = min;
        Max = max;
    }

    public DateTime Min { get; }
    public DateTime Max { get; }

    public override void GetRange(ZoList list)
    {
        // The full span of DateTime means no limit, so tools get an empty range.
        if (Min == DateTime.MinValue && Max == DateTime.MaxValue)
            return;
        list.AddChild(new ZoDateTime(Min), ZoValueSource.CodeDefault);
        list.AddChild(new ZoDateTime(Max), ZoValueSource.CodeDefault);
    }

    protected override ZoValidStatus DoCustomValidation(ZoValue value)
    {
        if (value is not ZoDateTime typed)
            return CustomError("Expected ZoDateTime.  Found " + value.GetType().Name, value);
        if (typed.Value < Min)
            return CustomError(typed + " < " + ToText(Min), value);
        return typed.Value > Max ? CustomError(typed + " > " + ToText(Max), value) : ZoValidStatus.Valid;
    }

    private static string ToText(DateTime value) => value.ToString(null, CultureInfo.InvariantCulture);
}
