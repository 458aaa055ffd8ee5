/*
 * Stores a task's outcome as a nullable exception, from which the error flag, message and text are
 * all derived, so a result without one means success.
 */
using Zorlane.Engine.Core;

namespace Lumbrel.Backend;

/// <summary>The result of a task: success or an exception.</summary>
public sealed class LuBackgroundTaskResult
{
    public LuBackgroundTaskResult(Exception? exception = null) => TaskException = exception;

    /// <summary>
    /// An empty string still makes an error, because only the presence of an exception counts.
    /// </summary>
    public LuBackgroundTaskResult(string error) => TaskException = new InvalidOperationException(error);

    public Exception? TaskException { get; private set; }
    public bool IsError => TaskException is not null;
    public string? ErrorMessage => TaskException?.Message;

    public void SetException(Exception exception)
    {
        ZoAssert.AssertIsNull(TaskException);
        TaskException = exception;
    }

    public override string ToString() => IsError ? "Error : " + ErrorMessage : "Success";
}
