using Lumbrel.Desktop;
using Zorlane.Engine.Storage;
using Zorlane.Host;
using Zorlane.Host.Headless;

namespace Lumbrel.Window.Tests;

/// <summary>Tests the tournament's own screens, with the real package but without a window.</summary>
public sealed class LocalTournamentTests : ITournamentGuest
{
    private readonly List<string> _calls = [];

    private HeadlessHost _test = null!;

    [SetUp]
    public void SetUp()
    {
        string package = Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, (string)AppContext.GetData("Lumbrel.Package")!));
        _test = new HeadlessHost(package);
        ZoAssetBundleManager.Instance.LoadFromCache("menus", includeDependencies: true);
        _calls.Clear();
    }

    [TearDown]
    public void TearDown() => _test.Dispose();

    [Test]
    public void AMatchGoesFromTheScreenToItsResultAndBack()
    {
        ITournament tournament = new LocalTournament { Music = "LumbrelChallenge_195BPM.mp3" };
        tournament.Launch(this);
        _test.Step();
        Assert.That(_test.Played, Has.Count.EqualTo(1), "the tournament's music");
        Assert.That(_calls, Is.Empty, "the match begins in a later frame");
        Press("Simple");
        Assert.That(_calls, Is.EqualTo(new[] { "match for 1 of set 1" }));
        Assert.That(_test.Host.Scenes.FindObject("Tournament"), Is.Null);

        tournament.ReportFinalScore(1444);
        Assert.That(Read("Score"), Is.EqualTo("1.444"));
        Press("Complex");
        tournament.ReportFinalScore(900);
        Assert.That(Read("Says"), Does.Contain("1.444"));
        _test.Tap(Key.Escape);
        _test.Step(2);
        Assert.That(_calls, Is.EqualTo(new[] { "match for 1 of set 1", "match for 1 of set 3", "screens close" }));

        tournament.Launch(this);
        Assert.That(Read("Says"), Does.Contain("1.444"), "the rival is known before the match");
        Assert.That(_test.Errors, Is.Empty);
    }

    void ITournamentGuest.MatchBegins(TournamentMatch match) => _calls.Add($"match for {match.PlayerIds.Count} of set {match.Parameters["Complexity"]}");

    void ITournamentGuest.ScreensClose() => _calls.Add("screens close");

    private string Read(string name) => _test.Host.Scenes.FindObject(name)!.Get<Label>()!.Text;

    private void Press(string name)
    {
        _test.Step();
        _test.Tap(_test.Host.Scenes.FindObject(name)!);
        _test.Step(2);
    }
}
