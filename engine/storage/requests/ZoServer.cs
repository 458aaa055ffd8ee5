using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Storage;

/// <summary>Starts requests, lets identical ones share a transfer, and finishes those whose response has come.</summary>
public sealed class ZoServer
{
    private static readonly ZoOnePerHost<ZoServer> One = new(static () => new ZoServer());

    private readonly LinkedList<ZoServerRequest> _requests = new();

    private ZoServer() =>
        ZoMasterLoopRunner.Instance.StartLoop(Update, "Server Request Manager", immediateFirstStep: false, ZoLoopPhase.Update);

    public static ZoServer Instance => One.Instance;

    public static bool Enabled => true;

    internal static DateTime Now => (GameHost.CurrentIfAny?.Clock.Calendar ?? TimeProvider.System).GetLocalNow().DateTime;

    public ZoYieldInstruction StartRequest(ZoServerRequest request)
    {
        Start(request);
        return ZoYield.WaitForRequest(request);
    }

    public ZoYieldInstruction StartRequests(ZoServerRequest[] requests)
    {
        foreach (var request in requests)
            Start(request);
        return ZoYield.WaitForRequests(requests);
    }

    public LinkedList<ZoServerRequest> EditorOnly_GetRequests() => _requests;

    private void Start(ZoServerRequest request)
    {
        ZoAssert.IsTrue(request.State == ZoServerRequest.RequestState.NotStarted, "Request has already been started.");
        foreach (var running in _requests)
        {
            if (!request.IsOptimizable || !running.IsOptimizable || !request.CheckIsDuplicate(running))
                continue;
            request.SetInProgress(optimized: true);
            running.AddDuplicate(request);
            return;
        }
        _requests.AddLast(request);
        request.StartRequestInternal();
        request.SetInProgress(optimized: false);
    }

    /// <summary>A callback may start further requests: these are looked at in the same walk.</summary>
    private ZoYieldInstruction Update()
    {
        var node = _requests.First;
        while (node is not null)
        {
            if (node.Value.HasResponseInternal)
            {
                var finished = node;
                node.Value.EndRequest();
                node = finished.Next;
                _requests.Remove(finished);
            }
            else
            {
                node = node.Next;
            }
        }
        return ZoYield.Continue;
    }
}
