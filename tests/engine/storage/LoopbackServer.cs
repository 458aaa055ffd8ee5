using System.Globalization;
using System.Net;
using System.Net.Sockets;
using System.Text;

namespace Zorlane.Engine.Tests;

/// <summary>One request of a client. Header names are in lower case.</summary>
internal sealed record HeardRequest(string Method, string Path, Dictionary<string, string> Headers, string Body)
{
    public string? this[string header] => Headers.GetValueOrDefault(header);
}

/// <summary>An answer, possibly a faulty one: it can announce a wrong length, and break off or hang at its end.</summary>
internal sealed record Reply(int Status = 200, byte[]? Body = null, params string[] Headers)
{
    /// <summary>The announced length of the body. Null for the real length, -1 for none.</summary>
    public long? Length { get; init; }

    /// <summary>Whether the connection stays open without further data.</summary>
    public bool Hangs { get; init; }

    /// <summary>Whether the body is sent again and again.</summary>
    public bool IsEndless { get; init; }

    public static Reply Text(string text, int status = 200) => new(status, Encoding.UTF8.GetBytes(text));

    /// <summary>A file as sent by a correct server: with its version, and in parts on request.</summary>
    public static Reply File(HeardRequest request, byte[] content, string version)
    {
        string tag = "ETag: \"" + version + "\"";
        if (request["range"] is not { } range || request["if-range"] != "\"" + version + "\"")
            return new(200, content, tag);
        int start = int.Parse(range.Split('=', '-')[1], CultureInfo.InvariantCulture);
        return start >= content.Length
            ? new(416, null, $"Content-Range: bytes */{content.Length}")
            : new(206, content[start..], tag, $"Content-Range: bytes {start}-{content.Length - 1}/{content.Length}");
    }
}

/// <summary>A local web server for one test. It sends the test's answers, on its own port.</summary>
internal sealed class LoopbackServer : IDisposable
{
    private readonly TcpListener _listener = new(IPAddress.Loopback, 0);
    private readonly CancellationTokenSource _end = new();
    private readonly Func<HeardRequest, Reply> _answer;
    private readonly List<HeardRequest> _heard = [];

    public LoopbackServer(Func<HeardRequest, Reply> answer)
    {
        _answer = answer;
        _listener.Start();
        Task.Run(Listen); // not on the thread that steps the game
    }

    public string Url => "http://" + _listener.LocalEndpoint + "/";

    public HeardRequest[] Heard
    {
        get
        {
            lock (_heard)
                return [.. _heard];
        }
    }

    public void Dispose()
    {
        _end.Cancel();
        _listener.Dispose();
    }

    private async Task Listen()
    {
        while (!_end.IsCancellationRequested)
        {
            try
            {
                _ = Serve(await _listener.AcceptTcpClientAsync(_end.Token));
            }
            catch (Exception)
            {
                return; // the test is over
            }
        }
    }

    private async Task Serve(TcpClient client)
    {
        try
        {
            using (client)
            {
                var stream = client.GetStream();
                var request = await Read(stream);
                lock (_heard)
                    _heard.Add(request);
                await Write(stream, _answer(request));
            }
        }
        catch (Exception)
        {
            // The client has disconnected, or the test is over.
        }
    }

    private async Task<HeardRequest> Read(Stream stream)
    {
        using var reader = new StreamReader(stream, Encoding.UTF8, leaveOpen: true);
        string[] first = (await reader.ReadLineAsync(_end.Token))!.Split(' ');
        var headers = new Dictionary<string, string>();
        while (await reader.ReadLineAsync(_end.Token) is { Length: > 0 } line)
        {
            int colon = line.IndexOf(':', StringComparison.Ordinal);
            headers[line[..colon].ToLowerInvariant()] = line[(colon + 1)..].Trim();
        }
        char[] body = new char[int.Parse(headers.GetValueOrDefault("content-length", "0"), CultureInfo.InvariantCulture)];
        if (body.Length > 0)
            await reader.ReadBlockAsync(body, _end.Token);
        return new(first[0], first[1], headers, new string(body));
    }

    private async Task Write(Stream stream, Reply reply)
    {
        byte[] body = reply.Body ?? [];
        long length = reply.Length ?? body.Length;
        string head = $"HTTP/1.1 {reply.Status} Answer\r\nConnection: close\r\n" + (length < 0 ? "" : $"Content-Length: {length}\r\n");
        foreach (string header in reply.Headers)
            head += header + "\r\n";
        bool isSilent = reply is { Hangs: true, Body: null };
        if (!isSilent)
            await stream.WriteAsync(Encoding.ASCII.GetBytes(head + "\r\n"), _end.Token);
        do
        {
            await stream.WriteAsync(body, _end.Token);
        }
        while (reply.IsEndless);
        await stream.FlushAsync(_end.Token);
        if (reply.Hangs)
            await Task.Delay(Timeout.Infinite, _end.Token);
    }
}
