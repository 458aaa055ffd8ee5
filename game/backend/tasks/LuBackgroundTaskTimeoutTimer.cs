namespace Lumbrel.Backend;

/// <summary>
/// Measures the remaining time of a task. It can be stopped and started again. The task checks it in each frame, so a time-out
/// never interrupts the task's own work.
/// </summary>
public sealed class LuBackgroundTaskTimeoutTimer(LuBackgroundTask backgroundTask, int duration)
{
    private LuBackgroundTask? _backgroundTask = backgroundTask;
    private DateTime _startTime = Now;
    private DateTime _pauseTime = Now;

    public TimeSpan Elapsed => (IsPaused ? _pauseTime : Now) - _startTime;

    private bool IsPaused => _pauseTime != DateTime.MaxValue;

    private static DateTime Now => LuPlayerManager.Calendar.GetUtcNow().UtcDateTime;

    public void Start()
    {
        if (!IsPaused)
            return;
        _startTime = Now - Elapsed;
        _pauseTime = DateTime.MaxValue;
    }

    public void Stop()
    {
        if (!IsPaused)
            _pauseTime = Now;
    }

    public void Release()
    {
        Stop();
        _backgroundTask = null;
    }

    /// <summary>Notifies the task, once.</summary>
    internal void Check()
    {
        if (_backgroundTask is not { } task || IsPaused || Elapsed.TotalMilliseconds < duration)
            return;
        Release();
        task.OnTimerTimeout();
    }
}
