using System.Linq;
using System.Net;
using Zorlane.Engine.Core;
using Zorlane.Engine.Storage;
using Zorlane.Host.Tests;

namespace Zorlane.Engine.Tests;

internal sealed class ServerRequestTests : WebTest
{
    private protected override PackageFolder Fill(PackageFolder package) => package.Add("Config/AppConfig.zoconfig", """{ "BuildNumber": 7 }""");

    private static IEnumerable<TestCaseData> Answers()
    {
        yield return Case("A good one", Reply.Text("Grüße"), HttpStatusCode.OK, "Grüße", "");
        yield return Case("An error with a body", Reply.Text("no", 500), HttpStatusCode.InternalServerError, "no", "The server answered 500.");
        yield return Case("One that trickles in", new Reply(200, new byte[1]) { Length = -1, IsEndless = true, Hangs = true }, HttpStatusCode.RequestTimeout, null, "Timeout");
        yield return Case("None", new Reply { Hangs = true }, HttpStatusCode.RequestTimeout, null, "Timeout");
        yield return Case("Half of one", Reply.Text("ha") with { Length = 4 }, 0, null, "The response ended prematurely");
        yield return Case("One without an end", new Reply(200, new byte[100_000]) { Length = -1, IsEndless = true }, 0, null, "The answer is too long.");

        static TestCaseData Case(string name, Reply reply, HttpStatusCode status, string? text, string error) =>
            new TestCaseData(reply, status, text, error).SetArgDisplayNames(name);
    }

    [TestCaseSource(nameof(Answers))]
    public void EveryAnswerBecomesAResponse(Reply reply, HttpStatusCode status, string? text, string error)
    {
        using var server = new LoopbackServer(_ => reply);
        if (reply.Hangs)
            WaitAtMost(ZoAppConfig.Instance.ServerRequestTimeout, seconds: 1);
        var response = Ask(server, body: "a body").Response!;
        Assert.That((response.HttpStatus, response.DataAsString, response.IsError), Is.EqualTo((status, text, error.Length > 0)));
        Assert.That(response.ErrorMessage, Does.StartWith(error));
        var heard = server.Heard.Single();
        Assert.That((heard.Method, heard.Body, heard["content-type"], heard["version"]), Is.EqualTo(("POST", "a body", "text/plain", "7")));
    }

    [Test]
    public void EqualCallsShareOneExchange()
    {
        using var server = new LoopbackServer(heard => Reply.Text(heard.Path));
        var calls = new List<(string?, bool)>();
        foreach (string path in new[] { "a", "b", "a" })
        {
            ZoServer.Instance.StartRequest(new ZoServerHttpRequest(
                server.Url + path, ZoServerHttpRequest.RequestType.GET, null, null, null, (response, wasOptimized) => calls.Add((response.DataAsString, wasOptimized))));
        }
        StepUntil(() => calls.Count == 3);
        Assert.That(calls, Is.EquivalentTo(new[] { ("/a", false), ("/b", false), ("/a", true) }));
        Assert.That(server.Heard, Has.Length.EqualTo(2));
    }

    [Test]
    public void AskingAgainInTheCallbackIsANewExchange()
    {
        using var server = new LoopbackServer(_ => Reply.Text("busy", 503));
        var calls = new List<bool>();
        void Ask() => ZoServer.Instance.StartRequest(new ZoServerHttpRequest(
            server.Url, ZoServerHttpRequest.RequestType.GET, null, null, null, (_, wasOptimized) => Take(wasOptimized)));
        void Take(bool wasOptimized)
        {
            calls.Add(wasOptimized);
            if (calls.Count < 4)
                Ask();
        }
        Ask();
        Ask();
        StepUntil(() => calls.Count == 5);
        Assert.That(calls, Is.EqualTo(new[] { false, true, false, true, false }));
        Assert.That(server.Heard, Has.Length.EqualTo(3));
    }

    [Test]
    public void ACancelledCallEndsWithoutItsAnswer()
    {
        using var server = new LoopbackServer(_ => new Reply { Hangs = true });
        var request = Start(server, body: null);
        request.Cancel("Enough");
        StepUntil(() => request.State == ZoServerRequest.RequestState.Finished);
        Assert.That((request.Response!.ErrorMessage, request.Response.HttpStatus), Is.EqualTo(("Enough", (HttpStatusCode)0)));
    }

    private ZoServerHttpRequest Ask(LoopbackServer server, string? body)
    {
        var request = Start(server, body);
        StepUntil(() => request.State == ZoServerRequest.RequestState.Finished);
        return request;
    }

    private static ZoServerHttpRequest Start(LoopbackServer server, string? body)
    {
        var headers = new Dictionary<string, string> { ["Version"] = "7" };
        var request = new ZoServerHttpRequest(server.Url, ZoServerHttpRequest.RequestType.POST, headers, "text/plain", body, callback: null);
        ZoServer.Instance.StartRequest(request);
        return request;
    }
}
