using System.Linq;
using System.Net;
using System.Net.Http;

namespace Zorlane.Engine.Storage;

/// <summary>
/// One HTTP exchange under downloads and server calls: sends, reads the body piece by piece, and ends by itself when the
/// answer or the next piece takes too long. Failures are web errors with the transport's status.
/// </summary>
internal sealed class HttpExchange(TimeSpan answerTimeout, TimeSpan readTimeout) : IDisposable
{
    private readonly CancellationTokenSource _abort = new();
    private HttpResponseMessage? _answer;
    private Stream? _body;

    public HttpStatusCode Status => _answer?.StatusCode ?? 0;

    /// <summary>The announced length of the body, or -1.</summary>
    public long Length => _answer?.Content.Headers.ContentLength ?? -1;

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

    /// <summary>Answers once the headers are there.</summary>
    public async Task SendAsync(HttpRequestMessage request)
    {
        _answer = await Limited(answerTimeout, token => ZoNetwork.Instance.Client.SendAsync(request, HttpCompletionOption.ResponseHeadersRead, token))
            .ConfigureAwait(false);
        _body = await _answer.Content.ReadAsStreamAsync(_abort.Token).ConfigureAwait(false);
    }

    /// <summary>Answers how many bytes it read; none at the end.</summary>
    public Task<int> ReadAsync(Memory<byte> buffer) => Limited(readTimeout, token => _body!.ReadAsync(buffer, token).AsTask());

    /// <summary>Ends the exchange from any thread.</summary>
    public void Abort() => _abort.Cancel();

    public void Dispose()
    {
        _body?.Dispose();
        _answer?.Dispose();
        _abort.Dispose();
    }

    private async Task<T> Limited<T>(TimeSpan limit, Func<CancellationToken, Task<T>> action)
    {
        using var timer = CancellationTokenSource.CreateLinkedTokenSource(_abort.Token);
        if (limit > TimeSpan.Zero)
            timer.CancelAfter(limit);
        try
        {
            return await action(timer.Token).ConfigureAwait(false);
        }
        catch (OperationCanceledException) when (!_abort.IsCancellationRequested)
        {
            throw new WebException("Timeout", WebExceptionStatus.Timeout);
        }
        catch (OperationCanceledException)
        {
            throw new WebException("Cancelled", WebExceptionStatus.RequestCanceled);
        }
        catch (HttpRequestException exception)
        {
            throw new WebException(exception.Message, exception, StatusOf(exception.HttpRequestError), response: null);
        }
    }

    private static WebExceptionStatus StatusOf(HttpRequestError error) => error switch
    {
        HttpRequestError.ConnectionError => WebExceptionStatus.ConnectFailure,
        HttpRequestError.NameResolutionError => WebExceptionStatus.NameResolutionFailure,
        HttpRequestError.SecureConnectionError => WebExceptionStatus.TrustFailure,
        HttpRequestError.ResponseEnded => WebExceptionStatus.ConnectionClosed,
        _ => WebExceptionStatus.UnknownError,
    };
}
