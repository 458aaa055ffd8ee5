/*
 * Creates the download from the bundle's info and leaves queueing, cancelling and the answer to
 * the base class, whose constructor sets the completion handler.
 */
namespace Zorlane.Engine.Storage;

/// <summary>Fetches an asset bundle to its staging path.</summary>
public sealed class ZoDownloadBundleRequest(
    ZoAssetBundleInfo bundleInfo, ZoHostFilePath destPath, string url, string? fallbackUrl, ZoServerRequest<ZoDownloadBundleResponse>.OnResponse? callback)
    : ZoDownloadRequest<ZoDownloadBundleResponse>(ZoDownload.CreateDownload(bundleInfo, destPath.GetPath(), url, fallbackUrl, onComplete: null), destPath, callback)
{
    private protected override ZoDownloadBundleResponse MakeResponse(ZoDownload download) => new(download);
}
