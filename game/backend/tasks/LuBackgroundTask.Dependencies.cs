/*
 * Links background tasks into a tree and carries completion up through it. StartDependentTasks
 * starts the children as ExecutionType allows, and a finished child notifies its parent, whose
 * Update then starts what may run next. The flags _notifiedParent and _notifiedSelf ensure that
 * each notice is given only once. A task has a single Parent, so it must not be added to two
 * tasks.
 */
using System.Linq;
using Zorlane.Engine.Core;

namespace Lumbrel.Backend;

public partial class LuBackgroundTask
{
    /// <summary>Null until the first one is added.</summary>
    public List<LuBackgroundTask>? Dependencies { get; private set; }

    public void AddDependencies(IEnumerable<LuBackgroundTask>? tasks)
    {
        foreach (var task in tasks ?? [])
            AddDependency(task);
    }

    public void AddDependency(LuBackgroundTask task)
    {
        // The parent is set before DeepNotifyOfCompletion, because a task that is already complete
        // reports to it at once.
        task.Parent = this;
        (Dependencies ??= []).Add(task);
        task.DeepNotifyOfCompletion();
        // Each ancestor up to the root is told, because it now has one more task to wait for.
        for (var ancestor = this; ancestor is not null; ancestor = ancestor.Parent)
            ancestor.OnDependencyAdded?.Invoke(ancestor);
    }

    public bool AreDependenciesComplete() => Dependencies is null || Dependencies.TrueForAll(static task => task.IsComplete());

    public LuBackgroundTask? GetFirstDependency(TaskState state) => Dependencies?.Find(task => task.State == state);

    /// <summary>Returns this task, or the first dependency of exactly this class below it.</summary>
    public LuBackgroundTask? GetDependencyOfType(Type type) =>
        GetType() == type ? this : Dependencies?.Select(task => task.GetDependencyOfType(type)).FirstOrDefault(static found => found is not null);

    public bool HasDependencyOfType(Type type) => GetDependencyOfType(type) is not null;

    public bool HasError() => GetFirstErrorTask() is not null;

    /// <summary>The first failure is the deepest one.</summary>
    public LuBackgroundTask? GetFirstErrorTask() =>
        Dependencies?.Select(static task => task.GetFirstErrorTask()).FirstOrDefault(static found => found is not null) ?? (IsErrorInternal() ? this : null);

    /// <summary>Starts all of them at once, or one after another.</summary>
    public void StartDependentTasks()
    {
        if (Dependencies is null)
            return;
        // In sequential order one active task blocks the rest. If A is complete and B and C have
        // not started, B starts and fills this variable, so C waits for a later call.
        var running = GetFirstDependency(TaskState.Active);
        // The loop uses a copy, because starting a task may add dependencies to the list.
        foreach (var task in Dependencies.ToArray())
        {
            if (task.State == TaskState.NotStarted && (running is null || ExecutionType == DependentExecution.Parallel))
            {
                LuBackEnd.Instance.StartTask(task, onCompletion: null);
                running ??= task;
            }
            task.StartDependentTasks();
        }
    }

    public void NotifyOfCompletion()
    {
        // The parent is told even if this task still waits for its own dependencies. OnCompletion
        // needs IsComplete, so a later call may still raise it.
        NotifyParentOfCompletion();
        if (_notifiedSelf || !IsComplete())
            return;
        _notifiedSelf = true;
        OnCompletion?.Invoke(this);
    }

    public void NotifyParentOfCompletion()
    {
        if (_notifiedParent || Parent is null)
            return;
        // Set before the parent is called, so that a call coming back here through its Update does
        // nothing.
        _notifiedParent = true;
        Parent.OnDependentTaskCompleted(this);
        Parent.Update();
    }

    /// <summary>Used for a task that was complete before it got a parent.</summary>
    public void DeepNotifyOfCompletion()
    {
        foreach (var task in Dependencies ?? [])
            task.DeepNotifyOfCompletion();
        if (IsComplete())
            NotifyOfCompletion();
    }

    protected virtual void OnDependentTaskCompleted(LuBackgroundTask dependentTask) =>
        ZoAssert.IsTrue(dependentTask.Parent == this, "Internal error - incorrect parent, task is not a dependency of ours");
}
