/*
 * Takes a background job from NotStarted to Complete and keeps its result, timer and callbacks.
 * StartTaskInternal starts the timer and makes the task active; each Update checks the timer,
 * starts dependencies and completes a container whose dependencies are done. Other tasks complete
 * through SetResult, which is also the way of a time-out and of Cancel. State covers only a task's
 * own work, while IsComplete includes its dependencies. SetResult notifies no one, which is left
 * to NotifyOfCompletion.
 */
using System.Globalization;
using System.Linq;
using Zorlane.Engine.Core;

namespace Lumbrel.Backend;

/// <summary>
/// A background job with a result, an optional time-out and dependencies. This base class is a container, which is complete when
/// its dependencies are.
/// </summary>
public partial class LuBackgroundTask
{
    private DependentExecution _executionType;
    private bool _notifiedParent;
    private bool _notifiedSelf;
    private LuBackgroundTaskTimeoutTimer? _timer;

    public LuBackgroundTask(LuBackgroundTaskResult? result = null)
    {
        // Taken at creation, so the Duration of a started task includes the time it waited before.
        StartTime = Now;
        if (result is not null)
            SetResult(result);
    }

    public enum TaskState { NotStarted, Active, Complete }

    public enum DependentExecution { Parallel, Sequential }

    public TaskState State { get; set; }

    public DependentExecution ExecutionType
    {
        get => _executionType;
        set
        {
            ZoAssert.IsTrue(State == TaskState.NotStarted, "Cannot change execution type after a task has been started");
            _executionType = value;
        }
    }

    /// <summary>Any object, for use by the caller.</summary>
    public object? Tag { get; set; }
    public object? UserObject { get; set; }

    public int TaskId { get; internal set; }
    public LuBackgroundTask? Parent { get; private set; }
    public LuBackgroundTaskResult? Result { get; private set; }

    public Action<LuBackgroundTask>? OnStart { get; set; }
    public Action<LuBackgroundTask>? OnUpdate { get; set; }
    public Action<LuBackgroundTask>? OnDependencyAdded { get; set; }
    public Action<LuBackgroundTask>? OnStop { get; set; }
    public Action<LuBackgroundTask>? OnTimeout { get; set; }
    public LuBackEnd.OnBackgroundTaskComplete? OnCompletion { get; set; }

    /// <summary>In milliseconds from its start. There is no limit for 0.</summary>
    public int Timeout { get; set; }

    public DateTime? StartTime { get; }
    public DateTime EndTime { get; private set; }
    public string SummaryString { get; protected set; } = "Generic background task container";

    public TimeSpan Duration => State switch
    {
        TaskState.Complete => EndTime - StartTime!.Value,
        TaskState.Active => Now - StartTime!.Value,
        _ => TimeSpan.Zero,
    };

    private static DateTime Now => LuPlayerManager.Calendar.GetUtcNow().UtcDateTime;

    /// <summary>
    /// A task that has its result but still has an active dependency is in State Complete, yet this
    /// returns false.
    /// </summary>
    public bool IsComplete() => State == TaskState.Complete && AreDependenciesComplete();

    public void Cancel() => OnCancel();

    /// <summary>The first result counts, because a time-out and an answer may come in the same frame.</summary>
    public void SetResult(LuBackgroundTaskResult result)
    {
        ZoAssert.IsTrue(Result is null, "Result already set.  Task: {0}   Attempted Result: {1}", this, result);
        ZoAssert.IsTrue(State != TaskState.Complete, "State already complete.    Task: {0}   Attempted Result: {1}", this, result);
        ZoAssert.AssertIsNotNull(result);
        if (Result is not null)
            return;
        EndTime = Now;
        // Without its timer a finished task can no longer time out, since Update has nothing left
        // to check.
        _timer?.Release();
        _timer = null;
        State = TaskState.Complete;
        Result = result;
    }

    public bool IsErrorInternal() => Result is { IsError: true };

    /// <summary>The product of its own progress and that of its dependencies.</summary>
    public float GetProgress() => (Dependencies ?? []).Aggregate(ProgressInternal(), static (progress, task) => progress * task.GetProgress());

    /// <summary>
    /// Without a timer this is 1, which leaves the product in GetProgress unchanged. With 2500 of
    /// 10000 milliseconds elapsed it is 0.25, and it never exceeds 1.
    /// </summary>
    public float GetTimerProgress() => _timer is null ? 1 : Math.Min((float)(_timer.Elapsed.TotalMilliseconds / Timeout), 1);

    public void Update()
    {
        // The timer comes first, because a time-out may set the result that is tested below.
        _timer?.Check();
        StartDependentTasks();
        // Only this exact class completes through its dependencies, while a derived task needs a
        // result. A container without dependencies or result is not completed here.
        bool isContainer = GetType() == typeof(LuBackgroundTask);
        if (AreDependenciesComplete() && (Result is not null || (isContainer && Dependencies is { Count: > 0 })))
            State = TaskState.Complete;
        OnUpdate?.Invoke(this);
    }

    public override string ToString()
    {
        string text = string.Create(CultureInfo.InvariantCulture, $"[{TaskId}] {SummaryString} - State: {State} Time: {Duration}");
        if (Dependencies is { Count: > 0 })
            text += string.Create(CultureInfo.InvariantCulture, $" - Dependencies={Dependencies.Count} [{string.Join(",", Dependencies.Select(static task => "'" + task.SummaryString + "'"))}]");
        return Result is null ? text : text + "  Result : " + Result;
    }

    /// <summary>Starts the work. Derived classes start theirs before they call this.</summary>
    internal protected virtual void StartTaskInternal()
    {
        // A derived class may have finished its work before this call. Then no timer is needed and
        // OnStart is not raised.
        if (Result is not null)
        {
            State = TaskState.Complete;
            return;
        }
        if (Timeout > 0)
        {
            _timer = new LuBackgroundTaskTimeoutTimer(this, Timeout);
            _timer.Start();
        }
        OnStart?.Invoke(this);
        // OnStart may have set a result, and a complete task must not become active again.
        if (State == TaskState.NotStarted)
            State = TaskState.Active;
    }

    internal protected virtual void StopTaskInternal() => OnStop?.Invoke(this);

    internal protected virtual void OnTimerTimeout()
    {
        // The handler runs first and may set a result of its own, which then takes the place of
        // the Timeout one.
        OnTimeout?.Invoke(this);
        if (Result is null)
            SetResult(new LuBackgroundTaskResult("Timeout"));
    }

    protected virtual float ProgressInternal() => GetTimerProgress();

    /// <summary>
    /// This goes through SetResult, so a result that exists already is kept.
    /// </summary>
    protected virtual void OnCancel() => SetResult(new LuBackgroundTaskResult("Cancelled"));

    /// <summary>A container that succeeded gets its result from the monitor.</summary>
    internal void EnsureResult()
    {
        if (Result is not null)
            return;
        // Update completes a container without an end time or a result, so both are set here.
        // SetResult does not fit, because it asserts that the task is not complete yet.
        EndTime = Now;
        Result = new LuBackgroundTaskResult();
    }
}
