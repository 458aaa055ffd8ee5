/*
 * Starts a server request without awaiting it, polls its state through OnUpdate and turns the
 * finished response into the task's result.
 */
using Zorlane.Engine.Storage;

namespace Lumbrel.Backend;

/// <summary>Waits for a server's answer.</summary>
public sealed class LuBgTaskServerRequest(ZoServerRequest request) : LuBackgroundTask
{
    internal protected override void StartTaskInternal()
    {
        ZoServer.Instance.StartRequest(request).Forget();
        OnUpdate = _ => CheckCompletion();
        SummaryString = "LuBgTaskServerRequest: " + request.GetSummaryString();
        base.StartTaskInternal();
    }

    private void CheckCompletion()
    {
        // Needs both the finished state and a response. A null error message becomes an empty
        // string, which still makes an error result.
        if (Result is null && request.State == ZoServerRequest.RequestState.Finished && request.Response is { } response)
            SetResult(response.IsError ? new LuBackgroundTaskResult(response.ErrorMessage ?? "") : new LuBackgroundTaskResult());
    }
}
