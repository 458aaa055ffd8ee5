namespace Zorlane.Host.Headless;

/// <summary>
/// Runs work when a thread waits for it, on that same thread. So tests have the same order each time, and no other thread has to
/// wake up.
/// </summary>
internal sealed class LazyScheduler : TaskScheduler
{
    protected override void QueueTask(Task task)
    {
    }

    protected override bool TryExecuteTaskInline(Task task, bool taskWasPreviouslyQueued) => TryExecuteTask(task);

    protected override IEnumerable<Task> GetScheduledTasks() => [];
}
