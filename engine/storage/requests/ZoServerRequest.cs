using Zorlane.Engine.Core;

namespace Zorlane.Engine.Storage;

/// <summary>
/// One exchange with a server. Its response may come on any thread; the server manager finishes it and calls back on the
/// main thread, in the next frame.
/// </summary>
public abstract class ZoServerRequest
{
    private readonly List<ZoServerRequest> _duplicates = [];
    private readonly Lock _responseLock = new();
    private IZoServerResponse? _response;

    public enum RequestState { NotStarted, InProgress, Finished }

    public DateTime? StartTime { get; private set; }
    public DateTime EndTime { get; private set; }

    /// <summary>Whether it may ride on an identical request that is under way.</summary>
    public bool IsOptimizable { get; set; } = true;

    /// <summary>It rode on another one and made no transfer of its own.</summary>
    public bool WasOptimized { get; private set; }

    public RequestState State { get; protected set; }

    public int DuplicatesCount => _duplicates.Count;

    /// <summary>None until the request is finished, even when the answer is there.</summary>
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

    /// <summary>The request whose transfer serves this one, too.</summary>
    internal ZoServerRequest? CarriedBy { get; private set; }

    internal bool HasResponseInternal
    {
        get
        {
            lock (_responseLock)
                return _response is not null;
        }
    }

    /// <summary>Begins the exchange.</summary>
    public abstract void StartRequestInternal();

    /// <summary>Gives up; a response follows all the same.</summary>
    public abstract void Cancel(string? reason);

    public abstract void DoCallback(bool duplicateRequest);

    public abstract string GetSummaryString();

    /// <summary>Whether the other request asks for exactly the same.</summary>
    public abstract bool CheckIsDuplicate(ZoServerRequest request);

    /// <summary>Takes the first response, from whatever thread; later ones change nothing.</summary>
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

    /// <summary>Its own callback first, then those that rode on it.</summary>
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
