using System.Linq;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Zorlane.Engine.Storage;

/// <summary>
/// Several downloads as one request. It ends when each file has arrived or failed. A download without progress for too long is
/// cancelled.
/// </summary>
public abstract class ZoDownloadGroupRequest<T> : ZoServerRequest<T> where T : ZoDownloadGroupResponse
{
    private readonly object _files;
    private readonly ZoHostFilePath _destPath;
    private readonly List<IZoServerResponse> _downloadResponses;
    private readonly int _noProgressTimeout = (int)ZoAppConfig.Instance.DownloadGroupNoProgressTimeout.Value.TotalMilliseconds;
    private ZoServerRequest[]? _downloadRequests;
    private DateTime _startTime;
    private float _lastProgress;

    private protected ZoDownloadGroupRequest(object files, int count, ZoHostFilePath destPath, OnResponse? callback) : base(callback)
    {
        _files = files;
        _destPath = destPath;
        _downloadResponses = new(count);
    }

    public bool IsComplete => HasResponseInternal;

    private static DateTime Now => GameHost.Current.Clock.Calendar.GetUtcNow().UtcDateTime;

    public override void StartRequestInternal()
    {
        _downloadRequests = MakeRequests(_destPath);
        ZoServer.Instance.StartRequests(_downloadRequests).Forget();
        ZoMasterLoopRunner.Instance.StartLoop(WatchProgress, "ZoDownloadGroupRequest", immediateFirstStep: false, ZoLoopPhase.Update);
        _startTime = Now;
    }

    public override void Cancel(string? reason)
    {
        ZoDebug.LogProd("Cancelling group download - " + this);
        foreach (var request in _downloadRequests ?? [])
        {
            if (!request.HasResponseInternal)
                request.Cancel("Group cancelled");
        }
        CheckCompletion();
    }

    /// <summary>Whether the request has the same list object. Equal contents in another list are another group.</summary>
    public override bool CheckIsDuplicate(ZoServerRequest request) => request is ZoDownloadGroupRequest<T> other && ReferenceEquals(other._files, _files);

    public override string GetSummaryString() => "TODO";

    /// <summary>The average progress of its files, from 0 to 1.</summary>
    public float GetProgress()
    {
        if (IsComplete)
            return 1;
        if (_downloadRequests is null or [])
            return 0;
        float sum = 0;
        foreach (var request in _downloadRequests)
            sum += ((IDownloadRequest)(request.CarriedBy ?? request)).Download.Progress;
        return Math.Clamp(sum / _downloadRequests.Length, 0, 1);
    }

    public override string ToString() =>
        $"[Download Request]; dest={_destPath.ToString().WrapInQuotes()}; response={Response.ToStringNullSafe()}; duration={Duration}";

    private protected abstract ZoServerRequest[] MakeRequests(ZoHostFilePath destPath);

    private protected abstract T MakeResponse(List<IZoServerResponse> responses);

    /// <summary>A file that is listed twice has one response for both.</summary>
    private protected void CheckCompletion()
    {
        foreach (var request in _downloadRequests ?? [])
        {
            if (request.State == RequestState.Finished && request.Response is { } response && !_downloadResponses.Contains(response))
                _downloadResponses.Add(response);
        }
        if (_downloadRequests is not null && _downloadRequests.All(static request => request.State == RequestState.Finished))
            SetResponse(MakeResponse(_downloadResponses));
    }

    /// <summary>
    /// A restarted file lowers the average. That isn't progress, but the time without progress must not be measured from the old
    /// value either.
    /// </summary>
    private ZoYieldInstruction WatchProgress()
    {
        if (IsComplete)
            return ZoYield.Stop;
        float progress = GetProgress();
        if (progress > _lastProgress)
            _startTime = Now;
        _lastProgress = progress;
        if ((Now - _startTime).TotalMilliseconds <= _noProgressTimeout)
            return ZoYield.Continue;
        ZoDebug.LogProd("Group download no progress time-out.");
        Cancel(reason: null);
        return ZoYield.Stop;
    }
}
