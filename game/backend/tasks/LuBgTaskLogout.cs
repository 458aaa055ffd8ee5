namespace Lumbrel.Backend;

/// <summary>What a logout needs, one step after the other. It fails with the first step that did.</summary>
public sealed class LuBgTaskLogout : LuBackgroundTask
{
    public LuBgTaskLogout(Exception? error = null) : base(error is null ? null : new LuBackgroundTaskResult(error))
    {
        SummaryString = "Logout player : " + LuPlayerManager.CurrentPlayer.PlayerId;
        if (error is null)
            ExecutionType = DependentExecution.Sequential;
    }

    /// <summary>Without any step there is nothing to wait for.</summary>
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
