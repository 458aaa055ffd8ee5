/*
 * Downloads a list of asset bundles as one group, with one request per bundle. The base class asks
 * for the requests when the group starts, and the callback of each leads back to its completion
 * check.
 */
using System.Linq;
using Zorlane.Engine.Core;

namespace Zorlane.Engine.Storage;

/// <summary>Fetches asset bundles, each to its own staging path.</summary>
public sealed class ZoDownloadBundleGroupRequest : ZoDownloadGroupRequest<ZoDownloadBundleGroupResponse>
{
    private readonly ZoAssetBundleInfoList _files;
    private readonly string _url;
    private readonly string? _fallbackUrl;

    public ZoDownloadBundleGroupRequest(ZoAssetBundleInfoList files, ZoHostFilePath destPath, string url, string? fallbackUrl, OnResponse? callback)
        : base(files, files.Count, destPath, callback)
    {
        // Without any bundle no callback would run the completion check, and the group would end
        // only through the no-progress time-out.
        ZoAssert.IsFalse(files.Empty, "No bundles to download.");
        (_files, _url, _fallbackUrl) = (files, url, fallbackUrl);
    }

    /// <summary>
    /// The callback ignores its arguments, because the check reads the state of all requests
    /// itself.
    /// </summary>
    private protected override ZoServerRequest[] MakeRequests(ZoHostFilePath destPath) =>
        [.. _files.BundleInfoList.Select(info => new ZoDownloadBundleRequest(info, destPath, _url, _fallbackUrl, (_, _) => CheckCompletion()))];

    private protected override ZoDownloadBundleGroupResponse MakeResponse(List<IZoServerResponse> responses) => new(responses);
}
