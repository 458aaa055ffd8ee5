using Zorlane.Engine.Core;

namespace Zorlane.Engine.Storage;

/// <summary>
/// One exchange with a server. Its response may arrive on any thread. The server manager finishes it and calls back on the main
/// thread in the next frame.
/// </summary>
public abstract class ZoServerRequest
{
    private readonly List<ZoServerRequest> _duplicates = [];
    private readonly Lock _responseLock = new();
    private IZoServerResponse? _response;

    public enum RequestState { NotStarted, InProgress, Finished }

    public DateTime? StartTime { get; private set; }
    public DateTime EndTime { get; private set; }

    /// <summary>Whether it can share the transfer of an identical request.</summary>
    public bool IsOptimizable { get; set; } = true;

    /// <summary>Whether it shared another request's transfer.</summary>
    public bool WasOptimized { get; private set; }

    public RequestState State { get; protected set; }

    public int DuplicatesCount => _duplicates.Count;

    /// <summary>Null until the request is finished, even if the answer has already arrived.</summary>
    public IZoServerResponse? Response
    {
        get
        {
            if (State != RequestState.Finished)
                return null;
            ZoAssert.IsNotNull(_response, "Request finished without getting a response: {0}", this);
            return _response;
        }
    }

    public TimeSpan Duration => State switch
    {
        RequestState.Finished => Positive(EndTime - StartTime),
        RequestState.InProgress => Positive(ZoServer.Now - StartTime),
        _ => TimeSpan.Zero,
    };

    /// <summary>The request whose transfer is also used for this one.</summary>
    internal ZoServerRequest? CarriedBy { get; private set; }

    internal bool HasResponseInternal
    {
        get
        {
            lock (_responseLock)
                return _response is not null;
        }
    }

    /// <summary>Starts the exchange.</summary>
    public abstract void StartRequestInternal();

    /// <summary>Cancels the request. There is still a response.</summary>
    public abstract void Cancel(string? reason);

    public abstract void DoCallback(bool duplicateRequest);

    public abstract string GetSummaryString();

    /// <summary>Whether the other request is identical.</summary>
    public abstract bool CheckIsDuplicate(ZoServerRequest request);

    /// <summary>Stores the first response, from any thread. Later ones have no effect.</summary>
    public void SetResponse(IZoServerResponse response)
    {
        ZoAssert.IsNotNull(response);
        ZoServerRequest[] duplicates;
        lock (_responseLock)
        {
            if (_response is not null)
                return;
            EndTime = ZoServer.Now;
            _response = response;
            duplicates = [.. _duplicates];
        }
        foreach (var duplicate in duplicates)
            duplicate.SetResponse(response);
    }

    internal void SetInProgress(bool optimized)
    {
        WasOptimized = optimized;
        State = RequestState.InProgress;
        StartTime = ZoServer.Now;
    }

    internal void AddDuplicate(ZoServerRequest request)
    {
        IZoServerResponse? response;
        request.CarriedBy = this;
        lock (_responseLock)
        {
            _duplicates.Add(request);
            response = _response;
        }
        if (response is not null)
            request.SetResponse(response);
    }

    /// <summary>Calls its own callback first, then those of the requests that shared its transfer.</summary>
    internal void EndRequest()
    {
        State = RequestState.Finished;
        try
        {
            DoCallback(WasOptimized);
        }
        catch (Exception exception)
        {
            ZoDebug.LogException(exception);
        }
        foreach (var duplicate in _duplicates)
            duplicate.EndRequest();
    }

    private static TimeSpan Positive(TimeSpan? time) => time is { } span && span > TimeSpan.Zero ? span : TimeSpan.Zero;
}
