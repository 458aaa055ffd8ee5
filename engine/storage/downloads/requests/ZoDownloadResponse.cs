/*
 * Records how a download ended. The constructor reads the address, error flag, statuses and
 * message once, so it must run after the download has ended; only the Download property shows
 * later changes. The two sealed types add nothing but a type of their own for their requests.
 */
using System.Globalization;
using System.Net;
using Zorlane.Engine.Core;

namespace Zorlane.Engine.Storage;

/// <summary>The result of one download.</summary>
public abstract class ZoDownloadResponse : IZoServerHttpResponse
{
    private protected ZoDownloadResponse(ZoDownload download)
    {
        Download = download;
        RequestUrl = download.Url;
        IsError = download.IsError;
        HttpStatus = download.GetHttpStatusCode();
        SocketStatus = download.GetWebExceptionStatus();
        ErrorMessage = download.GetErrorMessage();
        // A failed download has no path, so Data is null as well.
        CachedFilePath = IsError ? null : download.DestinationPath;
    }

    /// <summary>The address from which the file came, possibly on the fallback server.</summary>
    public string RequestUrl { get; }

    public bool IsError { get; }
    public HttpStatusCode HttpStatus { get; }
    public WebExceptionStatus SocketStatus { get; }
    public string? ErrorMessage { get; }

    /// <summary>The path for the arriving data. The complete file has been moved to <see cref="ZoDownload.StagedPath"/>.</summary>
    public string? CachedFilePath { get; }

    public ZoDownload Download { get; }
    public object? Data => CachedFilePath;

    public override string ToString() =>
        (IsError ? "Failure: URL=" : "Success: URL=") + RequestUrl + DescribeStatus(HttpStatus, SocketStatus)
        + (IsError ? "; Error=" + ErrorMessage : "; CachedFilePath=" + CachedFilePath.WrapInQuotes());

    /// <summary>
    /// A status of 0 is left out: HTTP 404 with socket status 0 gives "; HttpStatus=404". The
    /// leading separator lets the text follow the address directly, and the group response trims it
    /// off.
    /// </summary>
    internal static string DescribeStatus(HttpStatusCode http, WebExceptionStatus socket) =>
        (http == 0 ? "" : string.Create(CultureInfo.InvariantCulture, $"; HttpStatus={(int)http}")) + (socket == 0 ? "" : "; SocketStatus=" + socket);
}

public sealed class ZoDownloadFileResponse(ZoDownload download) : ZoDownloadResponse(download);

public sealed class ZoDownloadBundleResponse(ZoDownload download) : ZoDownloadResponse(download);
