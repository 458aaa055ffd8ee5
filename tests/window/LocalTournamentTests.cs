using System.Linq;
using Lumbrel.Backend;
using Lumbrel.Desktop;
using Zorlane.Engine.Core;
using Zorlane.Host;
using Zorlane.Host.Headless;

namespace Lumbrel.Window.Tests;

/// <summary>Tests the tournament's own screens, with the real game but without a window.</summary>
public sealed class LocalTournamentTests : ITournamentGuest
{
    private readonly List<string> _calls = [];

    private HeadlessHost _test = null!;

    [SetUp]
    public void SetUp()
    {
        string package = Path.GetFullPath(Path.Combine(AppContext.BaseDirectory, (string)AppContext.GetData("Lumbrel.Package")!));
        _test = new HeadlessHost(package);
        _test.Host.Start(ZoApplication.Launch, "Assets/Start/Start.host");
        _test.StepUntil(static () => PlayTest.State == "Main Menu", atMost: 20);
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
        Assert.That(_test.Played.Count(static played => played.Sound.Name.Contains("Challenge", StringComparison.Ordinal)), Is.EqualTo(1), "the tournament's music");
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
        Assert.That(_calls, Has.None.EqualTo("screens close"), "the result was hardly visible");
        _test.Step(60);
        _test.Tap(Key.Escape);
        _test.Step(2);
        Assert.That(_calls, Is.EqualTo(new[] { "match for 1 of set 1", "match for 1 of set 3", "screens close" }));

        tournament.Launch(this);
        Assert.That(Read("Says"), Does.Contain("1.444"), "the rival is known before the match");
        Assert.That(_test.Errors, Is.Empty);
    }

    /// <summary>The profile's record changes at the end of a match, before the tournament receives the score.</summary>
    [TestCase(0, 1, 900, "", "Your first result. Can you beat it?", TestName = "The first result")]
    [TestCase(5600, 20600, 9600, "Your best is 20.600.", "Your best is 20.600.", TestName = "The tournament missed the record")]
    [TestCase(20600, 1, 9600, "Your best is 20.600.", "Your best is 20.600.", TestName = "The profile was lost")]
    [TestCase(5600, 5600, 9600, "Your best is 5.600.", "Your best match so far!", TestName = "A new record")]
    public void TheTournamentNamesTheProfilesRecord(int ownBest, int profilesBest, int score, string greeting, string answer)
    {
        var profile = LuPlayerManager.Data;
        profile.AllTimeBestScore.Value = profilesBest;
        if (ownBest > 0)
            _test.Host.Preferences.Set("LocalTournament.Best", ownBest);
        ITournament tournament = new LocalTournament();
        tournament.Launch(this);
        Assert.That(Read("Says").Split('\n')[..^1], Is.EqualTo(greeting == "" ? [] : new[] { greeting }));
        Press("Simple");
        profile.UpdateAllTimeBestScore(score);
        tournament.ReportFinalScore(score);
        Assert.That(Read("Says"), Is.EqualTo(answer));
        Assert.That(profile.AllTimeBestScore.Value, Is.EqualTo(Math.Max(score, Math.Max(ownBest, profilesBest))));
    }

    [Test]
    public void AFirstResultOfNothingIsAResult()
    {
        ITournament tournament = new LocalTournament();
        foreach (var (score, answer) in new[] { (0, "Your first result. Can you beat it?"), (900, "Your best match so far!") })
        {
            tournament.Launch(this);
            Assert.That(Read("Says"), Does.Not.Contain("best"));
            Press("Simple");
            tournament.ReportFinalScore(score);
            Assert.That(Read("Says"), Is.EqualTo(answer));
            Press("Simple");
        }
    }

    /// <summary>Another tournament stands for a restart of the game.</summary>
    [Test]
    public void NoLevelComesTwiceInARow()
    {
        const int matches = 80, levels = 5;
        var drawn = new List<int> { 0 }; // the lesson of a new player
        for (int i = 0; i < matches; i++)
        {
            ITournament tournament = new LocalTournament();
            tournament.Launch(this);
            Press("Simple");
            int level = tournament.DrawNumber(0, levels);
            if (i > 0)
                drawn.Add(level);
            LuPlayerManager.Data.TutorialFlags.SetCompleted("MainTutorial");
            Assert.That(tournament.DrawNumber(0, 1), Is.Zero, "only the first number is a level's");
        }
        Assert.That(drawn.Zip(drawn.Skip(1)), Has.None.Matches<(int First, int Second)>(static pair => pair.First == pair.Second));
        Assert.That(drawn.Distinct().Count(), Is.EqualTo(levels));
    }

    void ITournamentGuest.MatchBegins(TournamentMatch match) => _calls.Add($"match for {match.PlayerIds.Count} of set {match.Parameters["Complexity"]}");

    void ITournamentGuest.ScreensClose() => _calls.Add("screens close");

    private string Read(string name) => _test.Host.Scenes.FindObject(name)!.Get<Label>()!.Text;

    private void Press(string name)
    {
        // A press soon after the last one wouldn't be meant for this screen.
        _test.Step(4, seconds: 0.3);
        _test.Tap(_test.Host.Scenes.FindObject(name)!);
        _test.Step(2);
    }
}
