/*
 * Downloads a list of server paths as one group that shares a destination and both server
 * addresses. The list object also goes to the base class, which recognizes a duplicate group by
 * it.
 */
using System.Linq;
using Zorlane.Engine.Config;

namespace Zorlane.Engine.Storage;

/// <summary>Fetches files by their paths on the server.</summary>
public sealed class ZoDownloadFileGroupRequest(
    ZoList<ZoString> files, ZoHostFilePath destPath, string url, string? fallbackUrl, ZoServerRequest<ZoDownloadFileGroupResponse>.OnResponse? callback)
    : ZoDownloadGroupRequest<ZoDownloadFileGroupResponse>(files, files.Count, destPath, callback)
{
    /// <summary>
    /// An entry without a value isn't skipped: it is requested with an empty path.
    /// </summary>
    private protected override ZoServerRequest[] MakeRequests(ZoHostFilePath destPath) =>
        [.. files.Select(file => new ZoDownloadFileRequest(file.Value ?? "", destPath, url, fallbackUrl, (_, _) => CheckCompletion()))];

    private protected override ZoDownloadFileGroupResponse MakeResponse(List<IZoServerResponse> responses) => new(responses);
}
