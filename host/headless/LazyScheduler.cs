namespace Zorlane.Host.Headless;

/// <summary>Runs work when somebody waits for it, on that thread: a test gets the same order each time, and no other thread has to wake up first.</summary>
internal sealed class LazyScheduler : TaskScheduler
{
    protected override void QueueTask(Task task)
    {
    }

    protected override bool TryExecuteTaskInline(Task task, bool taskWasPreviouslyQueued) => TryExecuteTask(task);

    protected override IEnumerable<Task> GetScheduledTasks() => [];
}
