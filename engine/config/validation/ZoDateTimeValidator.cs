/*
 * Adapts the shared range check to dates: GetRange lists no limits if the bounds span all of
 * DateTime, and otherwise wraps them as ZoDateTime.
 */
namespace Zorlane.Engine.Config;

/// <summary>Limits the range of a <see cref="ZoDateTime"/>.</summary>
public class ZoDateTimeValidator(DateTime min, DateTime max, ZoValidityChecks checks = ZoValidityChecks.Default)
    : ZoRangeValidator<DateTime, ZoDateTime>(min, max, checks)
{
    protected override bool IsUnlimited => Min == DateTime.MinValue && Max == DateTime.MaxValue;
    protected override ZoDateTime ToValue(DateTime bound) => new(bound);
}
