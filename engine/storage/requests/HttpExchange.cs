using System.Linq;
using System.Net;
using System.Net.Http;

namespace Zorlane.Engine.Storage;

/// <summary>
/// One HTTP exchange, used by downloads and server calls. It sends the request, reads the body piece by piece, and ends by itself
/// if the answer or the next piece takes too long. Errors are web errors with the transport's status.
/// </summary>
/// <param name="client">The client that sends the request.</param>
/// <param name="answerTimeout">The time limit for the answer's headers.</param>
/// <param name="readTimeout">The time limit for each piece of the body. Without it, the first limit applies to the whole answer.</param>
internal sealed class HttpExchange(HttpClient client, TimeSpan answerTimeout, TimeSpan? readTimeout = null) : IDisposable
{
    /// <summary>One shared source for all time limits, because a file arrives in thousands of pieces.</summary>
    private readonly CancellationTokenSource _stop = new();
    private volatile bool _isAborted;
    private HttpResponseMessage? _answer;
    private Stream? _body;

    /// <summary>0 without an answer.</summary>
    public HttpStatusCode Status => _answer?.StatusCode ?? 0;

    /// <summary>The announced length of the body, or -1.</summary>
    public long Length => _answer?.Content.Headers.ContentLength ?? -1;

    /// <summary>The position of the body's first byte in the whole file, if the body is a part of it.</summary>
    public long? RangeStart => _answer?.Content.Headers.ContentRange?.From;

    /// <summary>The identifier of this version of the file, in the format of "If-Range". Null if the server doesn't send one.</summary>
    public string? Version => _answer switch
    {
        { Headers.ETag: { IsWeak: false } tag } => tag.ToString(),
        { Content.Headers.LastModified: { } date } => date.ToString("R"),
        _ => null,
    };

    public WebHeaderCollection GetHeaders()
    {
        var headers = new WebHeaderCollection();
        if (_answer is not null)
        {
            foreach (var (name, values) in _answer.Headers.Concat(_answer.Content.Headers))
                headers[name] = string.Join(", ", values);
        }
        return headers;
    }

    /// <summary>Completes when the headers have arrived.</summary>
    public async Task SendAsync(HttpRequestMessage request)
    {
        try
        {
            Limit(answerTimeout);
            _answer = await client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, _stop.Token).ConfigureAwait(false);
            _body = await _answer.Content.ReadAsStreamAsync(_stop.Token).ConfigureAwait(false);
            if (readTimeout is not null)
                Limit(Timeout.InfiniteTimeSpan);
        }
        catch (Exception exception)
        {
            throw Explain(exception);
        }
    }

    /// <summary>Returns the number of bytes read, or 0 at the end.</summary>
    public async ValueTask<int> ReadAsync(Memory<byte> buffer)
    {
        try
        {
            if (readTimeout is { } time)
                Limit(time);
            int count = await _body!.ReadAsync(buffer, _stop.Token).ConfigureAwait(false);
            if (readTimeout is not null)
                Limit(Timeout.InfiniteTimeSpan);
            return count;
        }
        catch (Exception exception)
        {
            throw Explain(exception);
        }
    }

    /// <summary>Ends the exchange. This can be called from any thread, even after the end.</summary>
    public void Abort()
    {
        _isAborted = true;
        try
        {
            _stop.Cancel();
        }
        catch (ObjectDisposedException)
        {
            // The exchange ended by itself at the same moment.
        }
    }

    public void Dispose()
    {
        _body?.Dispose();
        _answer?.Dispose();
        _stop.Dispose();
    }

    private void Limit(TimeSpan time) => _stop.CancelAfter(time > TimeSpan.Zero ? time : Timeout.InfiniteTimeSpan);

    private Exception Explain(Exception exception) => exception switch
    {
        _ when _isAborted => new WebException("Cancelled", WebExceptionStatus.RequestCanceled),
        OperationCanceledException => new WebException("Timeout", WebExceptionStatus.Timeout),
        HttpRequestException failure => new WebException(failure.Message, failure, StatusOf(failure.HttpRequestError), response: null),
        HttpIOException failure => new WebException(failure.Message, failure, StatusOf(failure.HttpRequestError), response: null),
        IOException => new WebException(exception.Message, exception, WebExceptionStatus.ReceiveFailure, response: null),
        _ => exception,
    };

    private static WebExceptionStatus StatusOf(HttpRequestError error) => error switch
    {
        HttpRequestError.ConnectionError => WebExceptionStatus.ConnectFailure,
        HttpRequestError.NameResolutionError => WebExceptionStatus.NameResolutionFailure,
        HttpRequestError.SecureConnectionError => WebExceptionStatus.TrustFailure,
        HttpRequestError.ResponseEnded => WebExceptionStatus.ConnectionClosed,
        _ => WebExceptionStatus.UnknownError,
    };
}
