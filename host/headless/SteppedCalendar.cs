namespace Zorlane.Host.Headless;

/// <summary>A clock that advances with the frames. Timers fire in the step that reaches them.</summary>
internal sealed class SteppedCalendar : TimeProvider
{
    private readonly List<Timer> _timers = [];
    private DateTimeOffset _now = new(2026, 6, 1, 12, 0, 0, TimeSpan.Zero);

    public override TimeZoneInfo LocalTimeZone => TimeZoneInfo.Utc;
    public override long TimestampFrequency => TimeSpan.TicksPerSecond;

    public override DateTimeOffset GetUtcNow() => _now;

    public override long GetTimestamp() => _now.Ticks;

    public override ITimer CreateTimer(TimerCallback callback, object? state, TimeSpan dueTime, TimeSpan period)
    {
        var timer = new Timer(this, () => callback(state));
        timer.Change(dueTime, period);
        return timer;
    }

    public void Move(double seconds)
    {
        var end = _now + TimeSpan.FromSeconds(seconds);
        while (FindNext(end) is { } timer)
        {
            _now = timer.Due > _now ? timer.Due : _now;
            timer.Ring();
        }
        _now = end;
    }

    private Timer? FindNext(DateTimeOffset end)
    {
        Timer? next = null;
        foreach (var timer in _timers)
        {
            if (timer.Due <= end && (next is null || timer.Due < next.Due))
                next = timer;
        }
        return next;
    }

    private sealed class Timer(SteppedCalendar calendar, Action ring) : ITimer
    {
        private TimeSpan _period;

        public DateTimeOffset Due { get; private set; }

        public bool Change(TimeSpan dueTime, TimeSpan period)
        {
            calendar._timers.Remove(this);
            if (dueTime < TimeSpan.Zero)
                return true;
            _period = period;
            Due = calendar._now + dueTime;
            calendar._timers.Add(this);
            return true;
        }

        public void Ring()
        {
            if (_period > TimeSpan.Zero)
                Due += _period;
            else
                calendar._timers.Remove(this);
            ring();
        }

        public void Dispose() => calendar._timers.Remove(this);

        public ValueTask DisposeAsync()
        {
            Dispose();
            return ValueTask.CompletedTask;
        }
    }
}
