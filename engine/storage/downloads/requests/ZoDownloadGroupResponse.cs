using System.Globalization;
using System.Linq;
using System.Net;

namespace Zorlane.Engine.Storage;

/// <summary>The result of a group. It is an error if any file failed, with the status and message of the first failure.</summary>
public abstract class ZoDownloadGroupResponse : IZoServerHttpResponse
{
    private protected ZoDownloadGroupResponse(List<IZoServerResponse> responses)
    {
        Responses = responses;
        if (responses.OfType<ZoDownloadResponse>().FirstOrDefault(response => response.IsError) is not { } failed)
            return;
        IsError = true;
        (HttpStatus, SocketStatus, ErrorMessage) = (failed.HttpStatus, failed.SocketStatus, failed.ErrorMessage);
    }

    public bool IsError { get; }
    public HttpStatusCode HttpStatus { get; } = HttpStatusCode.OK;
    public WebExceptionStatus SocketStatus { get; }
    public string? ErrorMessage { get; }

    /// <summary>Null, because a group has no file of its own.</summary>
    public string? CachedFilePath => null;

    public List<IZoServerResponse> Responses { get; }
    public object? Data => CachedFilePath;

    public override string ToString() => string.Create(
        CultureInfo.InvariantCulture,
        $"{ZoDownloadResponse.DescribeStatus(HttpStatus, SocketStatus)}{(IsError ? "; Error=" + ErrorMessage : "")}; Responses count={Responses.Count}").TrimStart(';', ' ');
}

public sealed class ZoDownloadFileGroupResponse(List<IZoServerResponse> responses) : ZoDownloadGroupResponse(responses);

public sealed class ZoDownloadBundleGroupResponse(List<IZoServerResponse> responses) : ZoDownloadGroupResponse(responses);
