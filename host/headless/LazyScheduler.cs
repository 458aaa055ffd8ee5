namespace Zorlane.Host.Headless;

/// <summary>
/// Runs a task only when it is waited for, on the waiting thread. Tests thus get the same order each time, and no time is lost
/// waking other threads.
/// </summary>
internal sealed class LazyScheduler : TaskScheduler
{
    protected override void QueueTask(Task task)
    {
    }

    protected override bool TryExecuteTaskInline(Task task, bool taskWasPreviouslyQueued) => TryExecuteTask(task);

    protected override IEnumerable<Task> GetScheduledTasks() => [];
}
