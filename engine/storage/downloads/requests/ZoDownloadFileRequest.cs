/*
 * Creates the download from a path on the server, and inherits everything else from the base class
 * except the type of its response.
 */
namespace Zorlane.Engine.Storage;

/// <summary>Fetches a file by its path on the server.</summary>
public sealed class ZoDownloadFileRequest(
    string fileName, ZoHostFilePath destPath, string url, string? fallbackUrl, ZoServerRequest<ZoDownloadFileResponse>.OnResponse? callback)
    : ZoDownloadRequest<ZoDownloadFileResponse>(ZoDownload.CreateDownload(fileName, destPath.GetPath(), url, fallbackUrl, onComplete: null), destPath, callback)
{
    private protected override ZoDownloadFileResponse MakeResponse(ZoDownload download) => new(download);
}
