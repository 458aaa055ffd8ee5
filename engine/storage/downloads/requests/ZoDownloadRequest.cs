/*
 * Fits a download into the life cycle of a server request. Starting the request only queues the
 * download at the download service. When the download completes, its handler has the subclass
 * build the response and passes that to SetResponse.
 */
using Zorlane.Engine.Core;

namespace Zorlane.Engine.Storage;

/// <summary>A download as a server request. Two requests with the same address share one transfer.</summary>
public abstract class ZoDownloadRequest<T> : ZoServerRequest<T>, IDownloadRequest where T : ZoDownloadResponse
{
    private protected ZoDownloadRequest(ZoDownload download, ZoHostFilePath destPath, OnResponse? callback) : base(callback)
    {
        ZoAssert.IsTrue(destPath.IsWritableAtRuntime(), "Destination folder type is not writable at runtime: {0}", destPath.FolderType);
        Download = download;
        // This assignment replaces a handler that the download already has, so the request must be
        // the only one to set it.
        Download.OnDownloadComplete = OnDownloaded;
    }

    public ZoDownload Download { get; }

    public override void StartRequestInternal() => ZoDownloadService.Instance.QueueDownload(Download);

    public override void Cancel(string? reason) => Download.Cancel(reason ?? "Cancelled");

    /// <summary>
    /// The response type counts too: a file request and a bundle request for the same address are
    /// not duplicates.
    /// </summary>
    public override bool CheckIsDuplicate(ZoServerRequest request) => request is ZoDownloadRequest<T> other && other.Download.Url == Download.Url;

    public override string GetSummaryString() => Download.Url;

    public override string ToString() =>
        $"[Download Request]: src={Download.Url.WrapInQuotes()}; dest={Download.DestFolder?.WrapInQuotes() ?? "default"}; response={Response.ToStringNullSafe()}; duration={Duration}";

    private protected abstract T MakeResponse(ZoDownload download);

    private void OnDownloaded(ZoDownload download) => SetResponse(MakeResponse(download));
}

/// <summary>The properties of its downloads that a group needs.</summary>
internal interface IDownloadRequest
{
    /// <summary>
    /// Lets a group read the progress of a request without knowing its response type.
    /// </summary>
    ZoDownload Download { get; }
}
