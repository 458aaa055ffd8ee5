/*
 * Sends one GET or POST and turns every outcome of the exchange into a response.
 * StartRequestInternal launches Run, which builds the message, reads the whole body into memory
 * and reports through Completion. Bad addresses, timeouts and broken connections also end there,
 * as responses with an exception. Since only the first response counts, Cancel can report at any
 * moment without coordinating with Run.
 */
using System.Net;
using System.Net.Http;
using System.Net.Http.Headers;
using System.Text;
using Zorlane.Engine.Core;

namespace Zorlane.Engine.Storage;

/// <summary>One call of a web service. Identical calls that run at the same time share one exchange.</summary>
public sealed class ZoServerHttpRequest : ZoServerRequest<ZoServerHttpResponse>
{
    private const int ReadSize = 16 * 1024;

    /// <summary>The maximum length of an answer, because answers are kept in memory.</summary>
    private const int LongestAnswer = 64 * 1024 * 1024;

    private readonly string _url;
    private readonly RequestType _requestType;
    private readonly IReadOnlyDictionary<string, string>? _headers;
    private readonly string? _contentType;
    /// <summary>
    /// A byte array is kept by reference, so it must not change before it is sent. Two requests can
    /// share a transfer if they were given the same array or have no body.
    /// </summary>
    private readonly byte[]? _data;
    /// <summary>
    /// Set only while Run is active, so that Cancel has something to abort. It stays null in a
    /// request that shares another's transfer.
    /// </summary>
    private HttpExchange? _exchange;

    /// <param name="url">The address.</param>
    /// <param name="requestType">How it is sent.</param>
    /// <param name="headers">Headers to add.</param>
    /// <param name="contentType">The body's type.</param>
    /// <param name="data">Bytes, or a text that is sent as UTF-8; anything else sends no body.</param>
    /// <param name="callback">Called on the main thread.</param>
    public ZoServerHttpRequest(
        string url, RequestType requestType, IReadOnlyDictionary<string, string>? headers, string? contentType, object? data, OnResponse? callback)
        : base(callback)
    {
        _url = url;
        _requestType = requestType;
        _headers = headers;
        _contentType = contentType;
        _data = data switch
        {
            byte[] bytes => bytes,
            string text => Encoding.UTF8.GetBytes(text),
            _ => null,
        };
    }

    public enum RequestType { GET, POST }

    public override void StartRequestInternal() => ZoNetwork.Instance.Follow(Run(ZoNetwork.Instance.Client, ZoAppConfig.Instance.ServerRequestTimeout.Value));

    public override void Cancel(string? reason)
    {
        // Responds before aborting, so that the caller's reason wins over the error that the abort
        // causes in Run. Cancelling a request that others share gives them this response too;
        // cancelling one of the sharers leaves the transfer running.
        Completion(Fault(new InvalidOperationException(reason ?? "Cancelled")));
        _exchange?.Abort();
    }

    public override string GetSummaryString() => "Request: " + _url;

    /// <summary>Two separately created bodies never count as equal.</summary>
    public override bool CheckIsDuplicate(ZoServerRequest request)
        => request is ZoServerHttpRequest other
            && other._requestType == _requestType
            && other._url == _url
            && other._contentType == _contentType
            && ReferenceEquals(other._data, _data)
            && HasSameHeaders(other._headers);

    public void Completion(ZoServerHttpResponse response) => SetResponse(response);

    /// <summary>
    /// Status 0 means that no usable answer exists, even if headers had arrived before the failure.
    /// </summary>
    private static ZoServerHttpResponse Fault(Exception exception, HttpStatusCode status = 0) => new(exception, data: null, status, headers: null);

    private async Task Run(HttpClient client, TimeSpan timeout)
    {
        try
        {
            // No read timeout is given, so the one limit covers the time from sending to the last
            // byte.
            using var exchange = new HttpExchange(client, timeout);
            _exchange = exchange;
            using var request = MakeRequest();
            await exchange.SendAsync(request).ConfigureAwait(false);
            byte[] data = await ReadAll(exchange).ConfigureAwait(false);
            // 404 gives an error that keeps its body and headers, while 304 is no error.
            bool isError = (int)exchange.Status >= 400;
            var exception = isError ? new WebException($"The server answered {(int)exchange.Status}.", WebExceptionStatus.ProtocolError) : null;
            Completion(new ZoServerHttpResponse(exception, data, exchange.Status, exchange.GetHeaders()));
        }
        catch (WebException exception) when (exception.Status == WebExceptionStatus.Timeout)
        {
            // A local timeout is reported as status 408. Unlike a 408 from the server, it has no
            // data or headers.
            Completion(Fault(exception, HttpStatusCode.RequestTimeout));
        }
        catch (Exception exception)
        {
            Completion(Fault(exception));
        }
        finally
        {
            _exchange = null;
        }
    }

    private HttpRequestMessage MakeRequest()
    {
        // Relative addresses and other schemes are refused here. The exception ends up in Run,
        // which turns it into a response.
        if (!Uri.TryCreate(_url, UriKind.Absolute, out var address) || address.Scheme is not ("http" or "https"))
            throw new WebException("Failed to create request");
        var request = new HttpRequestMessage(_requestType == RequestType.POST ? HttpMethod.Post : HttpMethod.Get, address);
        // A content type alone still creates an empty body, because the header belongs to the
        // content and not to the request.
        if (_data is not null || _contentType is not null)
            request.Content = new ByteArrayContent(_data ?? []);
        if (_contentType is not null)
            request.Content!.Headers.ContentType = MediaTypeHeaderValue.Parse(_contentType);
        foreach (var (name, value) in _headers ?? new Dictionary<string, string>())
        {
            // The request's collection refuses headers that describe a body, such as
            // Content-Encoding. These go to the content, or are dropped if there is none.
            if (!request.Headers.TryAddWithoutValidation(name, value))
                request.Content?.Headers.TryAddWithoutValidation(name, value);
        }
        return request;
    }

    private static async Task<byte[]> ReadAll(HttpExchange exchange)
    {
        using var result = new MemoryStream();
        byte[] buffer = new byte[ReadSize];
        int count;
        while ((count = await exchange.ReadAsync(buffer).ConfigureAwait(false)) > 0)
        {
            // Checked before writing, so the buffer never exceeds the limit. Exactly 67,108,864
            // bytes are accepted; one more fails.
            if (result.Length + count > LongestAnswer)
                throw new WebException("The answer is too long.", WebExceptionStatus.MessageLengthLimitExceeded);
            result.Write(buffer, 0, count);
        }
        return result.ToArray();
    }

    private bool HasSameHeaders(IReadOnlyDictionary<string, string>? others)
    {
        // No headers and an empty dictionary count as the same. With equal counts, finding each of
        // this request's names with the same value in the other is enough, and the other can't be
        // null inside the loop.
        if ((_headers?.Count ?? 0) != (others?.Count ?? 0))
            return false;
        foreach (var (name, value) in _headers ?? new Dictionary<string, string>())
        {
            if (!others!.TryGetValue(name, out string? other) || other != value)
                return false;
        }
        return true;
    }
}
