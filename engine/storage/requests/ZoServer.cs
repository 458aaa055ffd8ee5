/*
 * Runs server requests and delivers their results from the update loop. Start either attaches a
 * request to an identical running one or adds it to the list and begins its transfer. Responses
 * can arrive on other threads and are only stored; Update polls for them, removes the finished
 * requests and lets EndRequest call back.
 */
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Storage;

/// <summary>Starts requests, shares one transfer between identical ones, and finishes those with a response.</summary>
public sealed class ZoServer
{
    private static readonly ZoOnePerHost<ZoServer> One = new(static () => new ZoServer());

    /// <summary>
    /// Contains only requests with a transfer of their own. Those that share one are reached
    /// through the request that carries them.
    /// </summary>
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
        // A request object serves for one exchange; sending again needs a new one.
        ZoAssert.IsTrue(request.State == ZoServerRequest.RequestState.NotStarted, "Request has already been started.");
        foreach (var running in _requests)
        {
            if (!request.IsOptimizable || !running.IsOptimizable || !request.CheckIsDuplicate(running))
                continue;
            // Must precede AddDuplicate, which passes on a response at once if the carrier already
            // has one. The start time is then set before the end time.
            request.SetInProgress(optimized: true);
            running.AddDuplicate(request);
            return;
        }
        _requests.AddLast(request);
        request.StartRequestInternal();
        request.SetInProgress(optimized: false);
    }

    /// <summary>
    /// A request is removed from the list before its callback, because that may send the same request again as a new exchange.
    /// </summary>
    private ZoYieldInstruction Update()
    {
        LinkedListNode<ZoServerRequest>? next;
        for (var node = _requests.First; node is not null; node = next)
        {
            // Read before the removal, which clears the node's links. If this was the last node, a
            // request added by its callback waits for the next update.
            next = node.Next;
            if (!node.Value.HasResponseInternal)
                continue;
            _requests.Remove(node);
            node.Value.EndRequest();
        }
        return ZoYield.Continue;
    }
}
