namespace Lumbrel.Backend;

/// <summary>The steps of a login, one after another. The download of bundles is the last.</summary>
public sealed class LuBgTaskLogin : LuBackgroundTask
{
    public LuBgTaskLogin(bool downloadBundles, Exception? error = null) : base(error is null ? null : new LuBackgroundTaskResult(error))
    {
        DownloadBundles = downloadBundles;
        SummaryString = "Main Login";
        if (error is null)
            ExecutionType = DependentExecution.Sequential;
    }

    public bool DownloadBundles { get; }

    protected override void OnDependentTaskCompleted(LuBackgroundTask dependentTask)
    {
        base.OnDependentTaskCompleted(dependentTask);
        if (dependentTask is LuBgTaskDownloadBundles && Result is null)
            SetResult(new LuBackgroundTaskResult());
    }
}
