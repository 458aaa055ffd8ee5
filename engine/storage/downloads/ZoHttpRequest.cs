/*
 * Fetches one file or text over HTTP on a background task and reports the outcome through a state,
 * an error and callbacks. DownloadAsync starts Run, which sends requests until ReceiveText or
 * ReceiveFile returns null. ReceiveFile may ask for a second request, to fetch just the missing
 * part of a file or to start over. Both pass the body through Read, which enforces a size limit.
 * The owner's thread and the transfer's thread meet in End and TryGoOn, where a lock lets just one
 * outcome win. An object serves one transfer, so callbacks must be set before the start.
 */
using System.Net;
using System.Net.Http;
using System.Net.Http.Headers;
using System.Text;
using Zorlane.Engine.Core;

namespace Zorlane.Engine.Storage;

/// <summary>
/// One HTTP transfer of a file or a text. It continues an earlier, interrupted transfer of the same file. Its owner polls <see
/// cref="State"/>. The callbacks come on other threads and may only store what they receive.
/// </summary>
public sealed class ZoHttpRequest
{
    public const int ReadBufferSizeMax = 128 * 1024;

    /// <summary>The maximum size without an announced length, because an endless body would fill the disk or the memory.</summary>
    private const long MostUnannounced = 64_000_000;

    /// <summary>
    /// Guards _completionFired together with the state and the error, so that a cancellation and
    /// the transfer's own end can't mix their results.
    /// </summary>
    private readonly Lock _endLock = new();
    private readonly StringBuilder _requestData = new();
    private string _url = "";
    private string? _destPath;
    private long _receivedBytes;
    private long _totalBytes;
    private volatile ZoHttpRequestState _state;
    /// <summary>
    /// Is never reset, which is why another attempt needs a new object.
    /// </summary>
    private bool _completionFired;
    private HttpStatusCode _status;
    /// <summary>
    /// The exchange in progress, published by Run so that CancelAsync can abort it from another
    /// thread.
    /// </summary>
    private HttpExchange? _exchange;

    public delegate void OnDownLoadProgressCb(string url, long receivedBytes, long totalBytes);

    public delegate void OnDownLoadCompletedCb(string url, ZoHttpRequestResult result, string text, Exception? error);

    public OnDownLoadProgressCb? OnDownLoadProgress { get; set; }
    public OnDownLoadCompletedCb? OnDownLoadCompleted { get; set; }

    public ZoHttpRequestState State => _state;

    /// <summary>The error, or null.</summary>
    public Exception? DlException { get; set; }

    public bool IsBusy => _state is ZoHttpRequestState.Prepare or ZoHttpRequestState.DownLoading or ZoHttpRequestState.Restart;

    public bool WasCancelled => _state == ZoHttpRequestState.Cancelled;

    /// <summary>Whether the transfer is over and the file is closed. A cancelled transfer needs a moment for that.</summary>
    internal bool HasLetGo => !IsBusy && Transfer.IsCompleted;

    /// <summary>
    /// Starts as a completed task, so a request that fails or gets a fake response without a
    /// transfer has let go at once.
    /// </summary>
    internal Task Transfer { get; private set; } = Task.CompletedTask;

    public void DownloadFileAsync(string url, string savePath) => DownloadAsync(url, isText: false, savePath);

    public void DownLoadStringAsync(string url) => DownloadAsync(url, isText: true, destPath: null);

    public void DownloadAsync(string url, bool isText, string? destPath)
    {
        _url = url;
        _destPath = isText ? null : destPath;
        // Set before the task starts, so an owner that polls right after this call already sees a
        // busy request.
        _state = ZoHttpRequestState.Prepare;
        var config = ZoAppConfig.Instance;
        // The client and the timeouts are read on the caller's thread and handed over, so later
        // changes to the settings don't affect a running transfer.
        var (client, answerTimeout, readTimeout) = (ZoNetwork.Instance.Client, config.DownloadRequestTimeout.Value, config.DownloadReadTimeout.Value);
        Transfer = Task.Run(() => Run(client, answerTimeout, readTimeout));
        ZoNetwork.Instance.Follow(Transfer);
    }

    public void CancelAsync(string? reason)
    {
        // The end is recorded before the abort. In the other order, the exception caused by the
        // abort could reach End first and the cancellation would count as a failure.
        End(ZoHttpRequestState.Cancelled, new WebException(reason ?? "Cancelled", WebExceptionStatus.RequestCanceled));
        Volatile.Read(ref _exchange)?.Abort();
    }

    /// <summary>Creates a successful response for a file that already exists.</summary>
    public void CreateFakeSuccessResponse(long fileSize)
    {
        _receivedBytes = _totalBytes = fileSize;
        End(ZoHttpRequestState.Success, error: null);
    }

    /// <summary>Returns 0 without an answer.</summary>
    public HttpStatusCode GetHttpStatusCode() => _status;

    /// <summary>Ends the transfer before anything was sent.</summary>
    internal void Fail(Exception error) => End(ZoHttpRequestState.Failed, error);

    /// <summary>
    /// Handles its own failures: each exception becomes the state and error of the request, and an
    /// owner learns of it by polling.
    /// </summary>
    private async Task Run(HttpClient client, TimeSpan answerTimeout, TimeSpan readTimeout)
    {
        try
        {
            if (!Uri.TryCreate(_url, UriKind.Absolute, out var address) || address.Scheme is not ("http" or "https"))
                throw new WebException("No web request");

            Resumption? rest = null;
            do
            {
                using var exchange = new HttpExchange(client, answerTimeout, readTimeout);
                // Publishing comes before the check below. A cancellation therefore either finds
                // this exchange and aborts it, or has already ended the request, which TryGoOn
                // notices.
                Volatile.Write(ref _exchange, exchange);
                // A cancellation before this line had nothing to abort.
                if (!TryGoOn(ZoHttpRequestState.Prepare))
                    return;
                rest = _destPath is null
                    ? await ReceiveText(exchange, address).ConfigureAwait(false)
                    : await ReceiveFile(exchange, address, new ArrivingFile(_destPath, _url), rest).ConfigureAwait(false);
            }
            while (rest is not null && TryGoOn(ZoHttpRequestState.Restart));
            // Also reached when a cancellation made Read stop early; End then ignores this
            // success.
            End(ZoHttpRequestState.Success, error: null);
        }
        catch (Exception failure)
        {
            // Only a timeout gets a state of its own. After a cancellation neither state is
            // stored, because the request has already ended.
            bool isLate = failure is WebException { Status: WebExceptionStatus.Timeout };
            End(isLate ? ZoHttpRequestState.Timeout : ZoHttpRequestState.Failed, failure);
        }
        finally
        {
            Volatile.Write(ref _exchange, null);
        }
    }

    private async Task<Resumption?> ReceiveText(HttpExchange exchange, Uri address)
    {
        await Send(exchange, address, Resumption.None).ConfigureAwait(false);
        CheckIsContent(isPartWanted: false);

        // The decoder keeps characters that are split between two pieces.
        var decoder = Encoding.UTF8.GetDecoder();
        // Large enough for the characters of a full read buffer, so one array serves all pieces.
        char[] characters = new char[Encoding.UTF8.GetMaxCharCount(ReadBufferSizeMax)];
        void Take(ReadOnlyMemory<byte> piece) => _requestData.Append(characters, 0, decoder.GetChars(piece.Span, characters, flush: false));
        // A text is held to the fixed limit even if the server announced a longer one, because it
        // is collected in memory.
        if (!await Read(exchange, MostUnannounced, Take).ConfigureAwait(false))
            throw TooLong();
        // The flush gives out what the decoder still holds if the body ends in the middle of a
        // character.
        _requestData.Append(characters, 0, decoder.GetChars([], characters, flush: true));
        return null;
    }

    /// <summary>Receives the file. Returns how to send the request again, or null if the file is complete.</summary>
    private async Task<Resumption?> ReceiveFile(HttpExchange exchange, Uri address, ArrivingFile file, Resumption? rest)
    {
        rest ??= Resumption.None;
        await Send(exchange, address, rest).ConfigureAwait(false);
        // A part is usable only if it starts at the requested byte; at any other offset the
        // continued file would be corrupt.
        bool isPart = exchange.Status == HttpStatusCode.PartialContent && exchange.RangeStart == rest.Start;
        bool isRefused = exchange.Status is HttpStatusCode.RequestedRangeNotSatisfiable or HttpStatusCode.PartialContent && !isPart;
        // The stored beginning is useless, so it is deleted and the whole file is requested. That
        // request has a Count of 0, so this branch can't repeat itself.
        if (rest.Count > 0 && isRefused)
        {
            file.Delete();
            return Resumption.None;
        }
        CheckIsContent(isPartWanted: rest.Count > 0);

        string? version = exchange.Version;
        long length = exchange.Length;
        // A full answer came, but a beginning of the same version may exist. With 1000 bytes
        // announced and 400 there, the next request asks for the part from byte 400, with a Count
        // of 600. With all 1000 there, the body isn't read at all.
        if (!isPart && length > 0 && file.CountOf(version) is > 0 and var there && there <= length)
        {
            if (there == length)
            {
                _receivedBytes = _totalBytes;
                return null;
            }
            // Only a first request leads to a continuation. A server that answers a range with the
            // whole file would otherwise be asked again and again, so that answer is stored from
            // the start.
            if (rest.Count == 0)
                return new Resumption(there, length - there, version!);
        }

        if (ZoDiskUtils.GetAvailableSpace() < length)
            throw new IOException("Insufficient free space to store download.");
        // An announced length is the exact limit. Without one, a negative length, it is the
        // smaller of the constant and half the free space: with 100 million bytes free, 50
        // million.
        long most = length >= 0 ? length : Math.Min(MostUnannounced, ZoDiskUtils.GetAvailableSpace() / 2);
        // The version is passed on only with an announced length, because the check above
        // continues a file only if the length is known.
        using (var stream = isPart ? file.GoOn() : file.Begin(length > 0 ? version : null))
        {
            // An exception while reading leaves the received beginning in place, so a later
            // attempt can continue it.
            if (await Read(exchange, most, piece => stream.Write(piece.Span)).ConfigureAwait(false))
                return null;
        }
        // Comes after the using block, so the stream is closed by now. Overlong data must not
        // stay, or a later attempt could continue it.
        file.Delete();
        throw TooLong();
    }

    private static WebException TooLong() => new("The server sends more than it announced.", WebExceptionStatus.MessageLengthLimitExceeded);

    private async Task Send(HttpExchange exchange, Uri address, Resumption rest)
    {
        using var request = new HttpRequestMessage(HttpMethod.Get, address);
        if (rest.Count > 0)
        {
            request.Headers.Range = new RangeHeaderValue(rest.Start, rest.Start + rest.Count);
            // The server sends the part only if the file still has this version, and otherwise the
            // whole new file, so two versions are never joined.
            request.Headers.TryAddWithoutValidation("If-Range", rest.Version);
        }
        await exchange.SendAsync(request).ConfigureAwait(false);
        // Stored before the status is checked, so the owner can still read the code of an error
        // page and choose between a retry and the fallback server.
        _status = exchange.Status;
        _totalBytes = exchange.Length;
    }

    /// <summary>Throws for an error page, which must not be taken for the file.</summary>
    private void CheckIsContent(bool isPartWanted)
    {
        if (_status is not (HttpStatusCode.OK or HttpStatusCode.NonAuthoritativeInformation) && !(isPartWanted && _status == HttpStatusCode.PartialContent))
            throw new WebException($"The server answered {(int)_status}.", WebExceptionStatus.ProtocolError);
    }

    /// <summary>Returns false if the body is longer than allowed.</summary>
    private async Task<bool> Read(HttpExchange exchange, long most, Action<ReadOnlyMemory<byte>> take)
    {
        // True means here that the request has already ended. False would be taken for a body that
        // is too long, and ReceiveFile would delete the file.
        if (!TryGoOn(ZoHttpRequestState.DownLoading))
            return true;
        OnDownLoadProgress?.Invoke(_url, 0, _totalBytes);
        // A small announced body gets a buffer of just its size: 5000 bytes for 5000, and the
        // maximum if the length is unknown or larger.
        byte[] buffer = new byte[_totalBytes is > 0 and <= ReadBufferSizeMax ? (int)_totalBytes : ReadBufferSizeMax];
        for (_receivedBytes = 0; ;)
        {
            int count = await exchange.ReadAsync(buffer).ConfigureAwait(false);
            if (count == 0)
                return true;
            // Tested before the piece is passed on, so nothing beyond the limit is stored. A body
            // of exactly the limit is accepted.
            if (_receivedBytes + count > most)
                return false;
            take(buffer.AsMemory(0, count));
            _receivedBytes += count;
            OnDownLoadProgress?.Invoke(_url, _receivedBytes, _totalBytes);
        }
    }

    private bool TryGoOn(ZoHttpRequestState state)
    {
        // Test and assignment share the lock. Otherwise a cancellation between them would be
        // overwritten with a busy state, and an owner waiting for HasLetGo would never go on.
        lock (_endLock)
        {
            if (!_completionFired)
                _state = state;
            return !_completionFired;
        }
    }

    /// <summary>Ends the transfer. Only the first call counts, whichever thread it comes from.</summary>
    private void End(ZoHttpRequestState state, Exception? error)
    {
        lock (_endLock)
        {
            if (_completionFired)
                return;
            _completionFired = true;
            // Written before the state, so whoever sees a final state also finds its error.
            DlException = error;
            _state = state;
        }
        // The callback runs outside the lock and knows only two results: cancellation and timeout
        // both count as failed.
        var result = state == ZoHttpRequestState.Success ? ZoHttpRequestResult.Success : ZoHttpRequestResult.Failed;
        try
        {
            OnDownLoadCompleted?.Invoke(_url, result, _destPath is null ? _requestData.ToString() : "", error);
        }
        catch (Exception failure)
        {
            // On the transfer's thread nobody else would notice it.
            ZoDebug.LogException(failure);
        }
    }

    /// <summary>The missing part of a file and the file's version.</summary>
    private sealed record Resumption(long Start, long Count, string Version)
    {
        /// <summary>
        /// A Count of 0 stands for the whole file, so Send adds no range headers.
        /// </summary>
        public static readonly Resumption None = new(0, 0, "");
    }
}
