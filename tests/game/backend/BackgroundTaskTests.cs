/*
 * Tests how background tasks finish, fail, time out and depend on each other when LuBackEnd runs
 * them on a headless host. Start hands a task to the back end with a callback that adds a name to
 * _finished, so the list shows which tasks ended and in what order. Tests move frames and time on
 * with _host.Step. Those that need a reply use a LoopbackServer and call WaitForServer, which
 * steps until a name arrives.
 */
using System.Linq;
using Lumbrel.Backend;
using Lumbrel.Data;
using Zorlane.Engine.Config;
using Zorlane.Engine.Storage;
using Zorlane.Engine.Tests;
using static Lumbrel.Backend.LuBackgroundTask;

namespace Lumbrel.Tests.Backend;

public sealed class BackgroundTaskTests : BackendTest
{
    private readonly List<string> _finished = [];

    /// <summary>
    /// NUnit by default runs the tests of a class on one instance, so names from an earlier test
    /// would otherwise remain and end WaitForServer at once.
    /// </summary>
    [SetUp]
    public void ForgetFinished() => _finished.Clear();

    [TestCase(DependentExecution.Parallel, 3)]
    [TestCase(DependentExecution.Sequential, 1)]
    public void AContainerIsCompleteWithItsDependencies(DependentExecution execution, int startedAtOnce)
    {
        var steps = Enumerable.Range(0, 3).Select(_ => new LuBgTaskGeneric()).ToArray();
        var task = new LuBackgroundTask { ExecutionType = execution };
        task.AddDependencies(steps);
        Start(task, "all");
        Assert.That(steps.Count(step => step.State == TaskState.Active), Is.EqualTo(startedAtOnce));
        foreach (var step in steps)
        {
            // Checked before each result, so the container must still be open when only the last
            // step is missing.
            Assert.That(task.IsComplete(), Is.False);
            step.SetResult(new LuBackgroundTaskResult());
            _host.Step(2);
        }
        // IsError must be false and not null, so the container needs a result of its own. The back
        // end must also have let go of it.
        Assert.That((task.IsComplete(), task.Result?.IsError, LuBackEnd.Instance.VerifyTaskIsActive(task)), Is.EqualTo((true, false, false)));
        Assert.That(_finished, Is.EqualTo(new[] { "all" }), "told once");
    }

    [Test]
    public void ATimeOutIsTheFirstResultAndFailsTheWhole()
    {
        var slow = new LuBgTaskGeneric { Timeout = 5000 };
        var logout = new LuBgTaskLogout();
        logout.AddDependency(slow);
        Start(logout, "logout");
        _host.Step(frames: 2, seconds: 1);
        // Two of the five seconds have passed, 2 / 5 = 0.4, and the waiting logout reports the
        // progress of its dependency.
        Assert.That(logout.GetProgress(), Is.EqualTo(0.4f).Within(0.01f));
        // Four more seconds make six, which is past the limit of five.
        _host.Step(frames: 4, seconds: 1);
        slow.SetResult(new LuBackgroundTaskResult()); // too late
        Assert.That((slow.Result?.ErrorMessage, logout.Result?.ErrorMessage, logout.HasError()), Is.EqualTo(("Timeout", "Timeout", true)));
        Assert.That(_finished, Is.EqualTo(new[] { "logout" }));
    }

    [Test]
    public void ATimerThatWasStoppedGoesOnWithTheRest()
    {
        var task = new LuBgTaskGeneric();
        var timer = new LuBackgroundTaskTimeoutTimer(task, 5000);
        timer.Start();
        _host.Step(frames: 2, seconds: 1);
        timer.Stop();
        // The pause of nine seconds is longer than the whole timeout, so counting it would show
        // clearly: 2 + 2 = 4 seconds are expected, not 13.
        _host.Step(frames: 9, seconds: 1);
        timer.Start();
        _host.Step(frames: 2, seconds: 1);
        Assert.That(timer.Elapsed.TotalSeconds, Is.EqualTo(4).Within(0.01));
    }

    [Test]
    public void AFailingCallbackEndsItsOwnTaskOnly()
    {
        var other = new LuBgTaskGeneric();
        Start(other, "other");
        // This task bypasses Start because its callback has to throw. The exception must not keep
        // the back end from completing the other two tasks.
        LuBackEnd.Instance.StartTask(new LuBgTaskNoDownloadRequired(), _ => throw new InvalidOperationException("callback"));
        Start(new LuBgTaskDownloadBundles(), "nothing to download");
        _host.Step(2);
        other.SetResult(new LuBackgroundTaskResult());
        _host.Step();
        Assert.That(_finished, Is.EqualTo(new[] { "nothing to download", "other" }));
    }

    [TestCase(200, null)]
    [TestCase(500, "The server answered 500.")]
    public void AServersAnswerIsTheResult(int status, string? error)
    {
        using var server = new LoopbackServer(_ => new Reply(status));
        var task = new LuBgTaskServerRequest(new ZoServerHttpRequest(server.Url, ZoServerHttpRequest.RequestType.GET, null, null, null, callback: null));
        Start(task, "asked");
        WaitForServer();
        Assert.That(task.Result?.ErrorMessage, Is.EqualTo(error));
    }

    [TestCase(200, null)]
    [TestCase(404, "The server answered 404.")]
    public void MissingBundlesAreFetchedAndTakeTheirPlace(int status, string? error)
    {
        var data = new ZoDictionary();
        // The bundle is registered as not included in the app, which gives the download task
        // something to fetch.
        data.Add("BundleName", new ZoReadOnlyString("Extra"), ZoValueSource.AppBundle, definesParent: true);
        var info = new ZoAssetBundleInfo("extra", "", null, data, null, includedInApp: false, true, ZoAssetBundleHints.None, 6, 0, null);
        ZoAssetBundleManager.Instance.Bundles.Add("extra", info, ZoValueSource.AppBundle, definesParent: true);

        using var server = new LoopbackServer(_ => new Reply(status, "bundle"u8.ToArray()));
        var (main, fallback) = (LuServerSettingsManager.Prod.DownloadableAssets, LuServerSettingsManager.Prod.DownloadableAssetsFallback);
        // The settings are reached through a static property, so the old addresses are kept and
        // put back even if an assertion fails. Without a fallback address, the 404 is the final
        // answer.
        var before = (main.ServerUrl, fallback.ServerUrl);
        (main.ServerUrl, fallback.ServerUrl) = (server.Url, null);
        try
        {
            _ = LuPlayerManager.Data;
            var task = new LuBgTaskDownloadBundles();
            Start(task, "downloaded");
            WaitForServer();
            // The bundle may be promoted and loadable only after a download without error.
            Assert.That((task.Result?.ErrorMessage, LuDlcManager.Instance.DidPromoteBundles()), Is.EqualTo((error, error is null)));
            Assert.That(ZoAssetBundleManager.Instance.CanThisBundleBeLoaded(info), Is.EqualTo(error is null));
        }
        finally
        {
            (main.ServerUrl, fallback.ServerUrl) = before;
        }
    }

    [Test]
    public void ConfigurationComesFromTheEnvironmentsServers()
    {
        var settings = LuServerSettingsManager.Prod;
        Assert.That((ZoConfigManager.Instance.Cdn, ZoConfigManager.Instance.CdnFallback), Is.EqualTo((settings.DownloadableAssets, settings.DownloadableAssetsFallback)));
    }

    /// <summary>
    /// Needs a task begun with Start. Each round waits for the transfers and then steps a frame, in
    /// which the back end can handle the outcome; the limit of 1000 frames turns a hang into a
    /// failed test.
    /// </summary>
    private void WaitForServer()
    {
        for (int frame = 0; _finished.Count == 0; frame++)
        {
            Assert.That(frame, Is.LessThan(1000), "it never ends");
            ZoNetwork.Instance.Transfers.Wait();
            _host.Step();
        }
    }

    /// <summary>
    /// The callback ignores the result, so a failed task is listed like a successful one.
    /// </summary>
    private void Start(LuBackgroundTask task, string name) => LuBackEnd.Instance.StartTask(task, _ => _finished.Add(name));
}
