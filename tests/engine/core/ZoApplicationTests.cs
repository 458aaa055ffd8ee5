using System.Linq;
using Zorlane.Engine.Config;
using Zorlane.Engine.Core;
using Zorlane.Host;
using Zorlane.Host.Headless;
using Zorlane.Host.Tests;

namespace Zorlane.Engine.Tests;

/// <summary>A small game that replaces the real one's assembly.</summary>
public class TestMain : IZoMain
{
    public static string Story { get; set; } = "";

    public TestMain()
    {
        var application = ZoApplication.Instance;
        application.ApplicationLaunched += (_, _) => Story += "launched ";
        application.SessionStarted += (_, _) => throw new InvalidOperationException("a listener that fails");
        application.SessionStarted += (_, _) => Story += "session ";
        application.ApplicationPaused += (_, _) => Story += "paused ";
        application.ApplicationResumed += (_, _) => Story += "resumed ";
        application.ApplicationQuit += (_, _) => Story += "quit ";
    }

    public ZoState CreateFirstState() => new FirstState();

    public ZoPlayer CreatePlayerWithId(string playerId, bool authenticated) => new(playerId, authenticated, typeof(TestProfile));

    private sealed class FirstState : ZoState
    {
        public override string GetName() => "First State";

        public override ZoYieldInstruction DoStart(string prevStateName, object? dataFromPrevState)
        {
            Story += "first ";
            return ZoYield.ContinueImmediately;
        }
    }
}

public class TestProfile(string playerId) : ZoPlayerData(playerId, ZoValidityChecks.Default, PlayerDataFolderName)
{
    public readonly ZoInt Coins = new(0);
}

public class ZoApplicationTests
{
    private PackageFolder _package = null!;

    [OneTimeSetUp]
    public void DefineGame() => TestGame.Define();

    [SetUp]
    public void SetUp()
    {
        TestMain.Story = "";
        _package = new PackageFolder().Add("Assets/Scenes/Start.host", "[]").Add("Layers.txt", "")
            .Add("BuildArtifacts/AssetLookupTable.zoconfig", "{}").Add("BuildArtifacts/AssetBundleManifest.zoconfig", "{}");
        WriteConfig("Tested.Main");
    }

    [TearDown]
    public void TearDown() => _package.Dispose();

    private void WriteConfig(string mainClass, string more = "") => _package.Add(
        "Config/AppConfig.zoconfig", $$"""{ "MainClass": "{{mainClass}}", "BundleVersion": "1.2.3", "BuildNumber": 45{{more}} }""");

    private HeadlessHost Start()
    {
        var host = new HeadlessHost(_package.Location);
        host.Host.Start(ZoApplication.Launch, "Assets/Scenes/Start.host");
        return host;
    }

    [Test]
    public void StartsTheGameNamedInItsConfiguration()
    {
        using var host = Start();
        Assert.That(host.Errors, Is.Empty);
        Assert.That(TestMain.Story, Is.EqualTo("launched "));
        host.Step();
        Assert.That(TestMain.Story, Does.EndWith("first "));
        Assert.That(ZoApplication.Instance.StateMachine.ActiveState.GetName(), Is.EqualTo("First State"));

        int first = host.Lines.ToList().FindIndex(line => line.EndsWith("] - Initializing Application", StringComparison.Ordinal));
        string[] log = [.. host.Lines.Skip(first + 1).Select(line => line[(line.IndexOf("] - ", StringComparison.Ordinal) + 4)..])];
        Assert.That(log[2..4], Is.EqualTo(new[] { "Version: 1.2.3", "Build Number: 45" }));
        Assert.That(log[17], Does.StartWith("Screen Resolution: (1080, 1920), DPI="));
        Assert.That(log[18], Does.StartWith("Server Environment: "));
    }

    [Test]
    public void TellsOfFocusPauseAndQuitting()
    {
        using var host = Start();
        host.Step();
        host.Send(new(WindowEventKind.Minimised));
        host.Step();
        host.Send(new(WindowEventKind.Restored));
        host.Step();
        host.Send(new(WindowEventKind.CloseAsked));
        host.Step(2);
        Assert.That(TestMain.Story, Is.EqualTo("launched session first paused resumed quit "));
    }

    [TestCase(WindowEventKind.FocusLost)]
    [TestCase(WindowEventKind.Minimised)]
    [TestCase(WindowEventKind.CloseAsked)]
    public void SavesProfileAndPreferencesWheneverThePlayerLooksAway(WindowEventKind leaving)
    {
        using var host = Start();
        host.Step();
        ZoPlayerManager.Instance.CurrentPlayer.GetData<TestProfile>().Coins.Value = 7;
        host.Host.Preferences.Set("music", 0);
        host.Send(new(leaving));
        host.Step();
        string saved = host.Host.Files.Persistent;
        Assert.That(File.ReadAllText(Path.Combine(saved, "PlayerData/local.zoconfig")), Does.Contain("\"Coins\":7"));
        Assert.That(File.ReadAllText(Path.Combine(saved, "preferences.json")), Does.Contain("music"));
    }

    [TestCase("Tested.Missing", "Could not find type Tested.Missing in assembly Assembly-Brevix")]
    [TestCase("Tested.NotMain", "Could not create the main class. Invalid type=Tested.NotMain")]
    public void EndsWhenItHasNoMainClass(string mainClass, string error)
    {
        WriteConfig(mainClass);
        using var host = Start();
        Assert.That((host.Host.Step(0.1), host.Host.ExitCode), Is.EqualTo((false, 1)));
        Assert.That(host.Errors, Has.Some.Contains(error));
    }

    [Test]
    public void ShowsCallStacksAsConfigured()
    {
        using (var host = Start())
            Assert.That(host.Host.Log[LogKind.Log], Is.EqualTo(TraceMode.None));
        WriteConfig("Tested.Main", """, "LogStackTraceConfig": [ { "LogType": "Log", "StackTraceLogType": 2 } ]""");
        using (var host = Start())
            Assert.That(host.Host.Log[LogKind.Log], Is.EqualTo(TraceMode.Full));
    }

    [Test]
    public void KeepsThePlayerThroughSwitchingAndPromoting()
    {
        using var host = Start();
        var players = ZoPlayerManager.Instance;
        Assert.That((players.IsPlayerValid, players.CurrentPlayerId), Is.EqualTo((false, (string?)null)));
        players.CurrentPlayer.GetData<TestProfile>().Coins.Value = 7;
        string folder = Path.Combine(host.Host.Files.Persistent, ZoPlayerData.PlayerDataFolderName);

        players.PromoteDefaultPlayer("anna", authenticated: true); // never saved before
        Assert.That(Directory.GetFiles(folder).Select(Path.GetFileNameWithoutExtension), Is.EqualTo(new[] { "anna" }));
        Assert.That((players.CurrentPlayerId, players.CurrentPlayer.GetData<TestProfile>().Coins.Value), Is.EqualTo(("anna", 7)));
        Assert.That((ZoPlayerManager.GetLastPlayerId(), ZoPlayerManager.GetLastPlayerAuth()), Is.EqualTo(("anna", true)));

        players.CurrentPlayer.GetData<TestProfile>().Coins.Value = 8;
        players.SwitchPlayers("anna", authenticated: false);
        Assert.That(players.CurrentPlayer.Authenticated);
        players.SwitchPlayers("ben", authenticated: false);
        Assert.That(players.DoesPlayerExist("anna") && !players.DoesPlayerExist("ben"));
        players.SwitchPlayers("anna", authenticated: true);
        Assert.That(players.CurrentPlayer.GetData<TestProfile>().Coins.Value, Is.EqualTo(8));
        Assert.That(() => players.PromoteDefaultPlayer("carl", authenticated: true), Throws.InvalidOperationException);
        Assert.That(() => players.SwitchPlayers("../carl", authenticated: true), Throws.Exception);
        ZoPlayerManager.SetLastPlayerId("../carl");
        Assert.That(ZoPlayerManager.GetLastPlayerId(), Is.Null, "the next start must not fail");
    }
}
