/*
 * Keeps the background tasks in a list and drives them to their end. StartTask gives a task its
 * id, starts it if necessary and puts it at the head. The loop started in the LuBackEnd
 * constructor runs MonitorTasks, which updates each task through TryFinish and removes those that
 * are done. NotifyOfCompletion is thus called from the loop and not from StartTask, even for a
 * task that is complete when it is added.
 */
using Zorlane.Engine.Core;

namespace Lumbrel.Backend;

public sealed partial class LuBackEnd
{
    public const int ReportActiveTasksFrequency = 30;

    /// <summary>The running tasks, starting with the newest.</summary>
    private readonly LinkedList<LuBackgroundTask> _backgroundTasks = new();
    private int _taskId = 1;
    private DateTime _lastReportTime;

    public delegate void OnBackgroundTaskComplete(LuBackgroundTask task);

    /// <summary>Starts a task and monitors it until it and all its dependencies are complete.</summary>
    public void StartTask(LuBackgroundTask task, OnBackgroundTaskComplete? onCompletion)
    {
        ZoAssert.IsTrue(task.State != LuBackgroundTask.TaskState.Active, "Request has already been started : {0}", task);
        ZoAssert.IsFalse(VerifyTaskIsActive(task), "Task is already in the monitoring list");
        // A monitored task keeps its id and callback, and gets no second entry in the list.
        if (VerifyTaskIsActive(task))
            return;
        task.OnCompletion = onCompletion ?? task.OnCompletion;
        task.TaskId = _taskId++;
        if (task.State != LuBackgroundTask.TaskState.NotStarted)
        {
            Log("Added " + (task.State == LuBackgroundTask.TaskState.Complete ? "COMPLETE" : "ACTIVE") + " background task : " + task);
        }
        else
        {
            Log("Starting background task : " + task);
            task.StartTaskInternal();
            if (task.State == LuBackgroundTask.TaskState.NotStarted)
                ZoDebug.LogError("Bad task : " + task);
        }
        // If this first update throws, the exception goes to the caller and the task isn't
        // monitored.
        task.Update();
        _backgroundTasks.AddFirst(task);
    }

    public bool VerifyTaskIsActive(LuBackgroundTask task) => _backgroundTasks.Contains(task);

    private ZoYieldInstruction MonitorTasks()
    {
        if (_backgroundTasks.Count == 0)
            return ZoYield.Continue;

        var now = LuPlayerManager.Calendar.GetUtcNow().UtcDateTime;
        bool isReportDue = (now - _lastReportTime).Seconds > ReportActiveTasksFrequency;
        if (isReportDue)
            _lastReportTime = now;
        bool isFirst = true;
        for (var node = _backgroundTasks.First; node is not null;)
        {
            var (present, task) = (node, node.Value);
            // The next node is read first, because Remove detaches the present one from the list.
            // Tasks that a callback starts go to the head, behind this walk, and get their turn in
            // the next pass.
            node = node.Next;
            if (TryFinish(task))
            {
                _backgroundTasks.Remove(present);
            }
            else if (isReportDue && task.State != LuBackgroundTask.TaskState.Complete)
            {
                if (isFirst)
                    Log(" *** Active background tasks ***");
                isFirst = false;
                Log("ACTIVE task : " + task);
            }
        }
        return ZoYield.Continue;
    }

    /// <summary>A failing task ends with its error, and the others continue.</summary>
    private static bool TryFinish(LuBackgroundTask task)
    {
        try
        {
            task.Update();
            if (!task.IsComplete())
                return false;
            Log("Task FINISHED : " + task);
            task.EnsureResult();
            task.NotifyOfCompletion();
            task.StopTaskInternal();
        }
        catch (Exception failure)
        {
            ZoDebug.LogException(failure);
            // Without a result, the error becomes the result and the task stays listed, so that a
            // later pass can finish it. With a result, as when the callback itself throws, the
            // task is removed, or the same failure could return on every pass.
            if (task.Result is null)
            {
                task.SetResult(new LuBackgroundTaskResult(failure));
                return false;
            }
        }
        return true;
    }
}
