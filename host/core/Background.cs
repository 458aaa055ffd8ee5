namespace Zorlane.Host;

/// <summary>
/// Work on other threads that the game waits for. Tests finish it before each frame, so that loading takes the same number of
/// frames on every machine.
/// </summary>
internal sealed class Background
{
    private readonly Lock _lock = new();
    private readonly List<Task> _running = [];

    public TaskScheduler Scheduler { private get; set; } = TaskScheduler.Default;

    public Task<T> Run<T>(Func<T> work)
    {
        var task = Task.Factory.StartNew(work, CancellationToken.None, TaskCreationOptions.DenyChildAttach, Scheduler);
        lock (_lock)
        {
            _running.RemoveAll(static it => it.IsCompleted);
            _running.Add(task);
        }
        return task;
    }

    public Task Run(Action work) => Run(() =>
    {
        work();
        return true;
    });

    /// <summary>Waits for all running work. Its exceptions are left to the caller that awaits the task.</summary>
    public void Finish()
    {
        while (TakeOne() is { } task)
            task.ConfigureAwait(ConfigureAwaitOptions.SuppressThrowing).GetAwaiter().GetResult();
    }

    private Task? TakeOne()
    {
        lock (_lock)
        {
            if (_running.Count == 0)
                return null;
            var task = _running[^1];
            _running.RemoveAt(_running.Count - 1);
            return task;
        }
    }
}
