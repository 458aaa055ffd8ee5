using System.Linq;
using System.Net;
using System.Text;
using Zorlane.Engine.Config;
using Zorlane.Engine.Core;
using Zorlane.Engine.Storage;
using Zorlane.Host.Tests;

namespace Zorlane.Engine.Tests;

internal sealed class DownloadTests : WebTest
{
    private static readonly byte[] _content = Encoding.ASCII.GetBytes("content");
    private readonly List<ZoDownload> _done = [];

    private protected override PackageFolder Fill(PackageFolder package) => package.Add("Config/AppConfig.zoconfig", """{ "MaxSimultaneousDownloads": 1 }""");

    [SetUp]
    public void Forget() => _done.Clear();

    [Test]
    public void TheMostUrgentComesFirst()
    {
        using var server = new LoopbackServer(_ => new Reply(200, _content));
        foreach (var priority in new[] { ZoDownloadPriority.Low, ZoDownloadPriority.Highest, ZoDownloadPriority.Normal })
            Queue(server.Url, file: priority + ".bin", priority: priority);
        StepUntil(() => _done.Count == 3);
        Assert.That(server.Heard.Select(heard => heard.Path), Is.EqualTo(new[] { "/Highest.bin", "/Normal.bin", "/Low.bin" }));
        Assert.That(_done.Select(done => File.ReadAllText(done.StagedPath)), Is.All.EqualTo("content"));
        Assert.That(Directory.GetFiles(Cache), Is.Empty, "all moved, with their notes");
    }

    /// <summary>"m" and "f" stand for the attempts at the main and the fallback server.</summary>
    [TestCase(404, 404, true, "mf", TestName = "Missing on both")]
    [TestCase(404, 200, true, "mf", TestName = "Missing on the first")]
    [TestCase(404, 200, false, "m", TestName = "Missing, and no other server")]
    [TestCase(500, 500, true, "mmff", TestName = "Out of order on both")]
    [TestCase(500, 200, false, "mmmm", TestName = "Out of order, and no other server")]
    [TestCase(-1, 200, true, "f", TestName = "Nobody there")]
    [TestCase(501, 200, true, "mmf", TestName = "Missing at the second attempt")]
    public void AsksTheFallbackServer(int mainStatus, int fallbackStatus, bool hasFallback, string expected)
    {
        string asked = "";
        Reply Answer(string name, int status)
        {
            asked += name;
            return new Reply(status == 501 && asked.Length > 1 ? 404 : status, _content);
        }
        using var main = new LoopbackServer(_ => Answer("m", mainStatus));
        using var fallback = new LoopbackServer(_ => Answer("f", fallbackStatus));
        if (mainStatus < 0)
            main.Dispose();
        var download = Queue(main.Url + "assets/", hasFallback ? fallback.Url + "elsewhere/" : null);
        StepUntil(() => _done.Count == 1);
        Assert.That(asked, Is.EqualTo(expected));
        Assert.That(download.IsError, Is.EqualTo(expected[^1] == 'm' || fallbackStatus != 200));
        Assert.That(fallback.Heard.Select(heard => heard.Path), Is.All.EqualTo("/assets/a%20file.bin"), "only the server is another");
        Assert.That(File.Exists(download.StagedPath), Is.EqualTo(!download.IsError));
    }

    [Test]
    public void AStagedFileNeedsNoServer()
    {
        var download = Queue("http://127.0.0.1:1/");
        Directory.CreateDirectory(Path.GetDirectoryName(download.StagedPath)!);
        File.WriteAllBytes(download.StagedPath, _content);
        StepUntil(() => _done.Count == 1);
        Assert.That((download.IsError, download.Progress, download.ExpectedSize, download.Attempts), Is.EqualTo((false, 1f, 7L, 0)));
        Assert.That(download.StagedPath, Does.EndWith("/Downloaded/a file.bin"));
    }

    [TestCase(0, TestName = "Cancelled in the queue")]
    [TestCase(1, TestName = "Cancelled as its turn came")]
    [TestCase(2, TestName = "Cancelled on the way")]
    public void CancelledDownloadsCallBackOnce(int frames)
    {
        using var server = new LoopbackServer(_ => new Reply(200, _content) { Length = 100, Hangs = true });
        var download = Queue(server.Url);
        _host.Step(frames);
        download.Cancel(null);
        StepUntil(() => _done.Count == 1);
        _host.Step(5);
        Assert.That(_done, Has.Count.EqualTo(1));
        Assert.That((download.WasCancelled, download.GetErrorMessage()), Is.EqualTo((true, "Cancelled")));
    }

    [Test]
    public void CancellingBetweenTwoAttemptsCounts()
    {
        using var server = new LoopbackServer(_ => new Reply(500));
        var download = Queue(server.Url);
        _host.Step(2);
        ZoNetwork.Instance.Transfers.Wait();
        download.Cancel(null);
        StepUntil(() => _done.Count == 1);
        Assert.That(server.Heard, Has.Length.EqualTo(1));
    }

    [Test]
    public void ASettingOfNoneAtOnceStillDownloads()
    {
        ZoAppConfig.Instance.MaxSimultaneousDownloads.SetValueInternal(-1, ZoValueSource.LocalTest);
        using var server = new LoopbackServer(_ => new Reply(200, _content));
        Queue(server.Url);
        StepUntil(() => _done.Count == 1);
    }

    [Test]
    public void TwoForOnePlaceTakeTurns()
    {
        ZoAppConfig.Instance.MaxSimultaneousDownloads.SetValueInternal(3, ZoValueSource.LocalTest);
        using var isCancelled = new ManualResetEventSlim();
        using var server = new LoopbackServer(_ =>
        {
            isCancelled.Wait();
            return new Reply(200, _content);
        });
        var downloads = Enumerable.Range(0, 3).Select(_ => Queue(server.Url)).ToList();
        _host.Step(3);
        downloads[2].Cancel(null);
        isCancelled.Set();
        StepUntil(() => _done.Count == 3);
        _host.Step(3);
        Assert.That(_done.Select(static done => done.IsError), Is.EqualTo(new[] { true, false, false }));
        Assert.That(server.Heard, Has.Length.EqualTo(1), "the second finds the file there");
    }

    [Test]
    public void NoFileLeavesItsFolder()
    {
        using var server = new LoopbackServer(_ => new Reply(200, _content));
        var download = Queue(server.Url, file: "..");
        StepUntil(() => _done.Count == 1);
        Assert.That(download.GetErrorMessage(), Does.StartWith("The address names no file"));
        Assert.That(server.Heard, Is.Empty);
    }

    [Test]
    public void AFailingCallbackLeavesThePlaceFree()
    {
        using var server = new LoopbackServer(_ => new Reply(200, _content));
        Queue(server.Url, file: "first.bin").OnDownloadComplete = static _ => throw new InvalidOperationException("no");
        Queue(server.Url, file: "second.bin");
        StepUntil(() => _done.Count == 1);
        Assert.That(_done[0].StagedPath, Does.EndWith("second.bin"));
    }

    [Test]
    public void AGroupTellsItsFirstFailure()
    {
        using var server = new LoopbackServer(heard => heard.Path == "/b.bin" ? new Reply(404) : new Reply(200, _content));
        ZoDownloadFileGroupResponse? response = null;
        var group = Group(server.Url, Files("a.bin", "b.bin", "c.bin", "a.bin"), it => response = it);
        ZoServer.Instance.StartRequest(group);
        StepUntil(() => response is not null);
        Assert.That((response!.IsError, response.HttpStatus, response.ErrorMessage), Is.EqualTo((true, HttpStatusCode.NotFound, "The server answered 404.")));
        Assert.That(response.Responses, Has.Count.EqualTo(3), "a file that is named twice comes once");
        Assert.That(response.ToString(), Is.EqualTo("HttpStatus=404; SocketStatus=ProtocolError; Error=The server answered 404.; Responses count=3"));
        Assert.That(group.GetProgress(), Is.EqualTo(1));
    }

    [Test]
    public void TheSameListRidesOnTheFirst()
    {
        using var server = new LoopbackServer(_ => new Reply(200, _content));
        var calls = new List<bool>();
        var files = Files("a.bin", "b.bin");
        for (int i = 0; i < 2; i++)
            ZoServer.Instance.StartRequest(new ZoDownloadFileGroupRequest(files, CacheFolder, server.Url, null, (_, wasOptimized) => calls.Add(wasOptimized)));
        StepUntil(() => calls.Count == 2);
        Assert.That(calls, Is.EqualTo(new[] { false, true }));
        Assert.That(server.Heard, Has.Length.EqualTo(2));
    }

    [Test]
    public void AGroupThatStandsStillIsGivenUp()
    {
        using var server = new LoopbackServer(_ => new Reply { Hangs = true });
        ZoDownloadFileGroupResponse? response = null, empty = null;
        ZoServer.Instance.StartRequest(Group(server.Url, Files("a.bin", "b.bin"), it => response = it));
        ZoServer.Instance.StartRequest(Group(server.Url, Files(), it => empty = it));
        _host.Step(frames: 40, seconds: 1);
        StepUntil(() => response is not null);
        Assert.That((response!.IsError, response.ErrorMessage), Is.EqualTo((true, "Group cancelled")));
        Assert.That((empty!.IsError, empty.Responses.Count), Is.EqualTo((false, 0)));
    }

    [Test]
    public void CostsNothingWhenAllIsDone()
    {
        using var server = new LoopbackServer(_ => new Reply(200, _content));
        Queue(server.Url);
        StepUntil(() => _done.Count == 1);
        _host.Step(3);
        Assert.That(ZoMasterLoopRunner.Instance.ToLogString("", default, "ownload"), Does.Not.Contain("ZoDownloadService"));
        Queue(server.Url, file: "next.bin");
        StepUntil(() => _done.Count == 2);
    }

    private static ZoHostFilePath CacheFolder => new(ZoHostFolderTypes.TemporaryCachePath, "", "", "");

    private ZoDownload Queue(string url, string? fallback = null, string file = "a file.bin", ZoDownloadPriority priority = ZoDownloadPriority.Normal)
    {
        var download = ZoDownload.CreateDownload(file, Cache, url, fallback, _done.Add);
        download.Priority = priority;
        ZoDownloadService.Instance.QueueDownload(download);
        return download;
    }

    private static ZoDownloadFileGroupRequest Group(string url, ZoList<ZoString> files, Action<ZoDownloadFileGroupResponse> callback) =>
        new(files, CacheFolder, url, null, (response, _) => callback(response));

    private static ZoList<ZoString> Files(params string[] names)
    {
        var list = new ZoList<ZoString>();
        foreach (string name in names)
            list.AddChild(new ZoString(name), ZoValueSource.CodeDefault);
        return list;
    }
}
