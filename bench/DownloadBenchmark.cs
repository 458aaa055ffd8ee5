/*
 * A loopback server in this process serves the content from memory, and both benchmarks fetch it
 * into the same file in the host's cache folder. The plain stream copy is the baseline against
 * which the engine's own download is compared. Each deletes the target first, so no run finds the
 * result of the one before.
 */
using System.Net.Http;
using BenchmarkDotNet.Attributes;
using Zorlane.Engine.Storage;
using Zorlane.Engine.Tests;
using Zorlane.Host.Headless;

namespace Lumbrel.Bench;

/// <summary>Downloads a file of 200 MB from a server on this machine. Budget: 90 % of the speed of a plain copy loop.</summary>
[MemoryDiagnoser]
public class DownloadBenchmark
{
    private readonly byte[] _content = new byte[200_000_000];
    private HeadlessHost _host = null!;
    private LoopbackServer _server = null!;
    private HttpClient _client = null!;
    private string _target = "";

    [GlobalSetup]
    public void Start()
    {
        _host = new HeadlessHost(Path.Combine(AppContext.BaseDirectory, "package"));
        _server = new LoopbackServer(request => Reply.File(request, _content, "v1"));
        _client = new HttpClient();
        _target = Path.Combine(_host.Host.Files.Cache, "file.bin");
    }

    [GlobalCleanup]
    public void Stop()
    {
        _client.Dispose();
        _server.Dispose();
        _host.Dispose();
    }

    [Benchmark(Baseline = true)]
    public async Task PlainCopy()
    {
        File.Delete(_target);
        // Returns as soon as the headers are there. Otherwise the client would buffer the whole
        // body in memory before the copy begins.
        using var answer = await _client.GetAsync(_server.Url, HttpCompletionOption.ResponseHeadersRead);
        await using var body = await answer.Content.ReadAsStreamAsync();
        await using var file = File.Create(_target);
        await body.CopyToAsync(file, 128 * 1024);
    }

    [Benchmark]
    public Task Download()
    {
        File.Delete(_target);
        // Turns the completion callback into a task, so that the benchmark lasts until the
        // download has ended, and an error fails the run.
        var ended = new TaskCompletionSource();
        var request = new ZoHttpRequest
        {
            OnDownLoadCompleted = (_, _, _, error) =>
            {
                if (error is null)
                    ended.SetResult();
                else
                    ended.SetException(error);
            },
        };
        request.DownloadFileAsync(_server.Url, _target);
        return ended.Task;
    }
}
