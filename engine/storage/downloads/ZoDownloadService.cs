using Zorlane.Engine.Core;

namespace Zorlane.Engine.Storage;

/// <summary>
/// Runs the queued downloads, a few at a time and the most urgent first. Its loop only runs while there are downloads.
/// </summary>
public sealed class ZoDownloadService
{
    private const int QueueSize = 128;
    private static readonly ZoOnePerHost<ZoDownloadService> _one = new(() => new ZoDownloadService());

    private readonly PriorityQueue<ZoDownload> _pendingDownloads = new(QueueSize);
    private readonly List<ZoDownload> _activeDownloads = new(2 * MostAtOnce);
    private bool _isRunning;

    private ZoDownloadService()
    {
    }

    public static ZoDownloadService Instance => _one.Instance;

    /// <summary>With a setting below 1 all downloads would wait for ever.</summary>
    private static int MostAtOnce => Math.Max(1, ZoAppConfig.Instance.MaxSimultaneousDownloads.Value);

    public void QueueDownload(ZoDownload download)
    {
        _pendingDownloads.Enqueue(download);
        if (_isRunning)
            return;
        _isRunning = true;
        ZoMasterLoopRunner.Instance.StartLoop(Update, "ZoDownloadService", immediateFirstStep: false, ZoLoopPhase.Update);
    }

    public void DequeueDownload(ZoDownload download) => _pendingDownloads.Remove(download);

    public void LogStatus()
    {
    }

    /// <summary>Whether another download for the same path comes first. Then this one waits and finds the file there.</summary>
    internal bool IsTakingTheSameFileBefore(ZoDownload download)
    {
        foreach (var active in _activeDownloads)
        {
            if (active == download)
                return false;
            if (active.EndsWhere(download))
                return true;
        }
        return false;
    }

    private ZoYieldInstruction Update()
    {
        _isRunning = _pendingDownloads.Count > 0 || _activeDownloads.Count > 0;
        if (!_isRunning)
            return ZoYield.Stop;
        if (_pendingDownloads.Count > 0 && _activeDownloads.Count < MostAtOnce)
            ZoMasterLoopRunner.Instance.StartLoop(ProcessNext, "Process Next Download", immediateFirstStep: false, ZoLoopPhase.Update);
        return ZoYield.Continue;
    }

    private IEnumerator<ZoYieldInstruction> ProcessNext()
    {
        if (_pendingDownloads.Count == 0)
            yield break;
        var download = _pendingDownloads.Dequeue();
        _activeDownloads.Add(download);
        yield return ZoYield.WaitForLoop(download.StartAndWait, "Download");
        _activeDownloads.Remove(download);
    }
}
