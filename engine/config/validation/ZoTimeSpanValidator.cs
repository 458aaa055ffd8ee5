/*
 * Adapts the shared range check to durations: GetRange lists no limits if the bounds span all of
 * TimeSpan, and otherwise wraps them as ZoTimeSpan.
 */
namespace Zorlane.Engine.Config;

/// <summary>Limits the range of a <see cref="ZoTimeSpan"/>.</summary>
public class ZoTimeSpanValidator(TimeSpan min, TimeSpan max, ZoValidityChecks checks = ZoValidityChecks.Default)
    : ZoRangeValidator<TimeSpan, ZoTimeSpan>(min, max, checks)
{
    protected override bool IsUnlimited => Min == TimeSpan.MinValue && Max == TimeSpan.MaxValue;
    protected override ZoTimeSpan ToValue(TimeSpan bound) => new(bound);
}
