namespace Lumbrel.Backend;

/// <summary>The steps of a logout, one after another. It ends with the first error.</summary>
public sealed class LuBgTaskLogout : LuBackgroundTask
{
    public LuBgTaskLogout(Exception? error = null) : base(error is null ? null : new LuBackgroundTaskResult(error))
    {
        SummaryString = "Logout player : " + LuPlayerManager.CurrentPlayer.PlayerId;
        if (error is null)
            ExecutionType = DependentExecution.Sequential;
    }

    /// <summary>Without any steps the task is complete at once.</summary>
    internal protected override void StartTaskInternal()
    {
        TryComplete();
        base.StartTaskInternal();
    }

    protected override void OnDependentTaskCompleted(LuBackgroundTask dependentTask)
    {
        base.OnDependentTaskCompleted(dependentTask);
        TryComplete();
    }

    private void TryComplete()
    {
        if (Result is null && AreDependenciesComplete())
            SetResult(GetFirstErrorTask()?.Result?.ErrorMessage is { } error ? new LuBackgroundTaskResult(error) : new LuBackgroundTaskResult());
    }
}
