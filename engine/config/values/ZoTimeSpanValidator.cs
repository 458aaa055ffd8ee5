using System.Globalization;

namespace Zorlane.Engine.Config;

/// <summary>Bounds a <see cref="ZoTimeSpan"/>, both ends included.</summary>
public class ZoTimeSpanValidator : ZoValidator
{
    public ZoTimeSpanValidator(TimeSpan min, TimeSpan max, ZoValidityChecks checks = ZoValidityChecks.Default) : base(checks)
    {
        if (min > max)
            throw new ArgumentException("min > max: min=" + ToText(min) + "; max=" + ToText(max));
        Min = min;
        Max = max;
    }

    public TimeSpan Min { get; }
    public TimeSpan Max { get; }

    public override void GetRange(ZoList list)
    {
        if (Min == TimeSpan.MinValue && Max == TimeSpan.MaxValue)
            return;
        list.AddChild(new ZoTimeSpan(Min), ZoValueSource.CodeDefault);
        list.AddChild(new ZoTimeSpan(Max), ZoValueSource.CodeDefault);
    }

    protected override ZoValidStatus DoCustomValidation(ZoValue value)
    {
        if (value is not ZoTimeSpan typed)
            return CustomError("Expected ZoTimeSpan.  Found " + value.GetType().Name, value);
        if (typed.Value < Min)
            return CustomError(typed + " < " + ToText(Min), value);
        return typed.Value > Max ? CustomError(typed + " > " + ToText(Max), value) : ZoValidStatus.Valid;
    }

    private static string ToText(TimeSpan value) => value.ToString(null, CultureInfo.InvariantCulture);
}
