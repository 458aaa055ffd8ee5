using System.Linq;
using System.Net;
using Zorlane.Engine.Core;
using Zorlane.Engine.Storage;

namespace Zorlane.Engine.Tests;

internal sealed class HttpRequestTests : WebTest
{
    private static readonly byte[] _content = [.. Enumerable.Range(0, 300_000).Select(static i => (byte)(i * 7 / 3))];

    private static IEnumerable<TestCaseData> BadAnswers()
    {
        yield return Case("A page that says 404", Reply.Text("<html>no such file</html>", 404), ZoHttpRequestState.Failed, "The server answered 404.", HttpStatusCode.NotFound);
        yield return Case("Nothing to give", new Reply(204), ZoHttpRequestState.Failed, "The server answered 204.", HttpStatusCode.NoContent);
        yield return Case("A part that nobody asked for", new Reply(206, _content, "Content-Range: bytes 0-299999/300000"), ZoHttpRequestState.Failed, "The server answered 206.", HttpStatusCode.PartialContent);
        yield return Case("No range where none was asked", new Reply(416), ZoHttpRequestState.Failed, "The server answered 416.", HttpStatusCode.RequestedRangeNotSatisfiable);
        yield return Case("More than fits", new Reply(200, _content) { Length = long.MaxValue / 2 }, ZoHttpRequestState.Failed, "Insufficient free space to store download.", HttpStatusCode.OK);
        yield return Case("A body without an end", new Reply(200, _content) { Length = -1, IsEndless = true }, ZoHttpRequestState.Failed, "The server sends more than it announced.", HttpStatusCode.OK);
        yield return Case("No answer", new Reply { Hangs = true }, ZoHttpRequestState.Timeout, "Timeout", 0);
        yield return Case("Something else than HTTP", new Reply(7, _content), ZoHttpRequestState.Failed, "Received an invalid status code: '7 A'.", 0);
        yield return Case("A redirect in circles", new Reply(302, null, "Location: /again"), ZoHttpRequestState.Failed, "The server answered 302.", HttpStatusCode.Found);

        static TestCaseData Case(string name, Reply reply, ZoHttpRequestState state, string error, HttpStatusCode status) =>
            new TestCaseData(reply, state, error, status).SetArgDisplayNames(name);
    }

    [TestCaseSource(nameof(BadAnswers))]
    public void ABadAnswerLeavesNoFile(Reply reply, ZoHttpRequestState state, string error, HttpStatusCode status)
    {
        using var server = new LoopbackServer(_ => reply);
        if (reply.Hangs)
            WaitAtMost(ZoAppConfig.Instance.DownloadRequestTimeout, seconds: 0.2);
        var (request, calls) = Fetch(server.Url + "file.bin");
        Assert.That((request.State, request.DlException?.Message, request.GetHttpStatusCode()), Is.EqualTo((state, error, status)));
        Assert.That(calls, Is.EqualTo(new[] { ZoHttpRequestResult.Failed }));
        Assert.That(Directory.GetFiles(Cache, "*", SearchOption.AllDirectories), Is.Empty);
    }

    [TestCase(false, ZoHttpRequestState.Failed, TestName = "Goes on after the connection broke")]
    [TestCase(true, ZoHttpRequestState.Timeout, TestName = "Goes on after the server fell silent")]
    public void GoesOnWhereItStopped(bool hangs, ZoHttpRequestState state)
    {
        bool isFirst = true;
        using var server = new LoopbackServer(heard =>
        {
            var reply = Reply.File(heard, _content, "v1");
            if (isFirst)
                reply = reply with { Body = _content[..100_000], Length = _content.Length, Hangs = hangs };
            isFirst = false;
            return reply;
        });
        WaitAtMost(ZoAppConfig.Instance.DownloadReadTimeout, seconds: hangs ? 1 : 30);
        Assert.That(Fetch(server.Url + "file.bin").Request.State, Is.EqualTo(state));
        WaitAtMost(ZoAppConfig.Instance.DownloadReadTimeout, seconds: 30);
        Assert.That(Fetch(server.Url + "file.bin").Request.State, Is.EqualTo(ZoHttpRequestState.Success));
        Assert.That(File.ReadAllBytes(Target), Is.EqualTo(_content));
        Assert.That(server.Heard.Select(heard => heard["range"]), Is.EqualTo(new[] { null, null, "bytes=100000-300000" }));

        // The file is complete now, so the header of the answer is enough.
        Assert.That(Fetch(server.Url + "file.bin").Request.State, Is.EqualTo(ZoHttpRequestState.Success));
        Assert.That(server.Heard, Has.Length.EqualTo(4));
    }

    [TestCase("v2", 206, TestName = "Another version is fetched anew")]
    [TestCase(null, 206, TestName = "A file of unknown version is fetched anew")]
    [TestCase("v1", 416, TestName = "A refused range is given up")]
    [TestCase("v1", 200, TestName = "A server without ranges sends all")]
    public void NeverJoinsWhatDoesNotBelongTogether(string? version, int answerToRange)
    {
        byte[] newer = [.. _content.Reverse()];
        int count = 0;
        using var server = new LoopbackServer(heard => (count++, heard["range"]) switch
        {
            (0, _) => new Reply(200, _content[..50_000], "ETag: \"v1\"") { Length = _content.Length },
            (_, not null) when answerToRange != 206 => new Reply(answerToRange, answerToRange == 200 ? newer : null, "ETag: \"v1\""),
            _ => version is null ? new Reply(200, newer) : Reply.File(heard, newer, version),
        });
        Fetch(server.Url + "file.bin");
        Assert.That(Fetch(server.Url + "file.bin").Request.State, Is.EqualTo(ZoHttpRequestState.Success));
        Assert.That(File.ReadAllBytes(Target), Is.EqualTo(newer));
    }

    [Test]
    public void FollowsARedirectAndTellsItsProgress()
    {
        using var server = new LoopbackServer(heard => heard.Path == "/old" ? new Reply(301, null, "Location: /new") : Reply.File(heard, _content, "v1"));
        var progress = new List<(long, long)>();
        var request = new ZoHttpRequest { OnDownLoadProgress = (_, received, total) => progress.Add((received, total)) };
        request.DownloadFileAsync(server.Url + "old", Target);
        StepUntil(() => request.HasLetGo);
        Assert.That(File.ReadAllBytes(Target), Is.EqualTo(_content));
        Assert.That((progress[0], progress[^1]), Is.EqualTo(((0L, 300_000L), (300_000L, 300_000L))));
        Assert.That(progress, Is.Ordered);
    }

    [Test]
    public void TextKeepsItsCharacters()
    {
        string text = string.Concat(Enumerable.Repeat("Grüße, 宝石! ", 20_000));
        using var server = new LoopbackServer(_ => Reply.Text(text) with { Length = -1 });
        string? received = null;
        var request = new ZoHttpRequest { OnDownLoadCompleted = (_, _, it, _) => received = it };
        request.DownLoadStringAsync(server.Url);
        StepUntil(() => request.HasLetGo);
        Assert.That(received, Is.EqualTo(text));
    }

    [Test]
    public void CancellingEndsItOnceAndAtOnce()
    {
        using var server = new LoopbackServer(_ => new Reply(200, _content) { Length = 400_000, Hangs = true });
        var calls = new List<string?>();
        var request = new ZoHttpRequest { OnDownLoadCompleted = (_, _, _, error) => calls.Add(error?.Message) };
        request.DownloadFileAsync(server.Url, Target);
        request.CancelAsync("Enough");
        Assert.That((request.WasCancelled, request.IsBusy), Is.EqualTo((true, false)));
        StepUntil(() => request.HasLetGo);
        Assert.That(calls, Is.EqualTo(new[] { "Enough" }));
    }

    [TestCase("ftp://127.0.0.1/file", "No web request")]
    [TestCase("nonsense", "No web request")]
    public void WhatIsNoAddressFails(string url, string error) => Assert.That(Fetch(url).Request.DlException?.Message, Is.EqualTo(error));

    private string Target => Path.Combine(Cache, "a folder to come", "file.bin");

    private (ZoHttpRequest Request, List<ZoHttpRequestResult> Calls) Fetch(string url)
    {
        var calls = new List<ZoHttpRequestResult>();
        var request = new ZoHttpRequest { OnDownLoadCompleted = (_, result, _, _) => calls.Add(result) };
        request.DownloadFileAsync(url, Target);
        StepUntil(() => request.HasLetGo);
        return (request, calls);
    }
}
