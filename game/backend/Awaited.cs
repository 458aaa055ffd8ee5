namespace Lumbrel.Backend;

// Names whose real types are on their way. Whoever brings one in deletes it here.

public sealed partial class LuBackEnd
{
    public void StartTask(LuBackgroundTask task, Action<LuBackgroundTask>? onCompletion) => task.State = LuBackgroundTask.TaskState.Complete;
}

public class LuBackgroundTask
{
    public enum TaskState { NotStarted, Active, Complete }

    public TaskState State { get; set; }

    public bool IsComplete() => State == TaskState.Complete;
}
