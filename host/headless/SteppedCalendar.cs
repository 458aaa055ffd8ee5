namespace Zorlane.Host.Headless;

/// <summary>A clock that advances with the frames.</summary>
internal sealed class SteppedCalendar : TimeProvider
{
    private DateTimeOffset _now = new(2026, 6, 1, 12, 0, 0, TimeSpan.Zero);

    public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;

    public override DateTimeOffset GetUtcNow() => _now;

    public void Move(double seconds) => _now += TimeSpan.FromSeconds(seconds);
}
