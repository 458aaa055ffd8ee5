using System.Linq;
using Lumbrel.Backend;
using Lumbrel.Data;
using Lumbrel.Flow;
using Lumbrel.Presentation;
using Zorlane.Engine.Config;
using Zorlane.Engine.Core;
using Zorlane.Host;
using Category = Lumbrel.Rules.LuBoard.ScoreCategory;

namespace Lumbrel.Content.Tests;

/// <summary>Tests the final score of a match and the report about it.</summary>
public sealed class TallyTests : ShippedGameTest
{
    private const int Spins = 4;

    /// <summary>A match that is given up before its first spin still has all of its 300 seconds.</summary>
    [TestCase(1, false, null, null, TestName = "Lost: only the time counts")]
    [TestCase(1, true, null, null, TestName = "Won")]
    [TestCase(3, true, null, null, TestName = "Won a complex match: three times as much")]
    [TestCase(1, true, "10", "five", TestName = "The match has its own bonuses; what is no number is nothing")]
    public void Bonuses(int complexity, bool isWon, string? spinBonus, string? winBonus)
    {
        Begin(complexity, spinBonus, winBonus);
        if (isWon)
            ShippedGame.Logic.GoalEventName = "";
        _game.Go(new LuStateShowingFinalTally());

        var scoring = LuGameConfig.Instance.ScoringTable;
        int time = complexity * 300 * scoring.BonusPerSecond;
        int spins = isWon ? complexity * Spins * (spinBonus is null ? scoring.BonusPerUnusedSpin : 10) : 0;
        int victory = isWon && winBonus is null ? complexity * scoring.VictoryBonus : 0;
        int[] scores = ShippedGame.Logic.Board.SubScores;
        Assert.That((scores[(int)Category.TimeBonus], scores[(int)Category.DealsRemaining], scores[(int)Category.VictoryBonus]), Is.EqualTo((time, spins, victory)));
        var rollup = ShippedGame.View<LuRollupDialog>();
        Assert.That(rollup.TotalScoreLabel.Text, Is.EqualTo((time + spins + victory).ToString("N0")));
        Assert.That(rollup.OKButton.interactable, Is.False, "while the lines come");
        _game.Wait(6f);
        Assert.That((rollup.OKButton.interactable, rollup.TotalScoreLabel.Transform.LocalScale.X, rollup.GemScoreLabel.Transform.LocalScale.X), Is.EqualTo((true, 1f, 1f)));
    }

    [TestCase(0, 0, "best ever")]
    [TestCase(9999, 0, "best today")]
    [TestCase(9999, 9999, "")]
    public void Badges(int best, int bestToday, string badge)
    {
        Begin(complexity: 1);
        LuPlayerManager.Data.AllTimeBestScore.Value = best;
        LuPlayerManager.Data.DailyBestScore.Value = bestToday;
        var rollup = ShippedGame.View<LuRollupDialog>();
        rollup.RecordBadgePanel.Active = true; // since the last match
        _game.Go(new LuStateShowingFinalTally());
        _game.Wait(6f);
        string shown = !rollup.RecordBadgePanel.Active ? "" : rollup.AllTimeBestBadge.ActiveInTree ? "best ever" : rollup.DailyBestBadge.ActiveInTree ? "best today" : "an empty panel";
        Assert.That(shown, Is.EqualTo(badge));

        Assert.That(ReadSavedProfile().AllTimeBestScore.Value, Is.EqualTo(LuPlayerManager.Data.AllTimeBestScore.Value), "a crash after the match must not take the record");
    }

    [Test]
    public void EscapeDoesNotCloseATallyThatHasJustAppeared()
    {
        Begin(complexity: 1);
        ShippedGame.Request(new LuStateShowingFinalTally());
        foreach (string next in new[] { "LuStateShowingFinalTally", "Skillz UI" })
        {
            _game.Step();
            _game.Test.Tap(Key.Escape);
            _game.Wait(1f);
            Assert.That(_game.State, Is.EqualTo(next));
        }
    }

    /// <summary>Escape closes the tally early. A second press must have no further effect.</summary>
    [Test]
    public void AMatchIsReportedOnce()
    {
        Begin(complexity: 1);
        _game.Go(new LuStateShowingFinalTally(), LuStatePauseDialog.QuitButtonPressed);
        ShippedGame.View<LuRollupDialog>().LikeToggle.SetIsOn(true);
        _game.Test.Tap(Key.Escape);
        _game.Step(2);
        _game.Test.Tap(Key.Escape);
        _game.RunUntil("Skillz UI");
        string[] ends = ["levelQuit", "levelFail", "levelComplete", "level_like", "ReportFinalScore"];
        var reports = new List<string>();
        foreach (string call in _game.Test.Asked)
        {
            if (Array.Find(ends, end => call.Contains(end, StringComparison.Ordinal)) is { } end)
                reports.Add(end);
        }
        Assert.That(reports, Is.EqualTo(new[] { "levelQuit", "levelComplete", "level_like", "ReportFinalScore" }));
        Assert.That(ZoGlobals.Instance.Contains<LuPuzzleController>(), Is.False);
        Assert.That(ShippedGame.View<LuRollupDialog>().LikeToggle.IsOn, Is.False);
    }

    /// <summary>From the moment a match has ended, its result counts once. A match that is closed before is given up.</summary>
    [TestCase(LuStateWaitingForAction.Name, 0, null)]
    [TestCase("Pause Dialog", 0, 600, TestName = "Closed while the pause dialog folds after \"End match\"")]
    [TestCase("Victory Celebration Start", 0, 600)]
    [TestCase("LuStateShowingFinalTally", 0, 600)]
    [TestCase("LuStateShowingFinalTally", 8, 600, TestName = "Closed while the tally folds")]
    [TestCase("Skillz UI", 0, 600)]
    public void AResultCountsWhereverTheGameIsClosed(string state, int framesLater, int? score)
    {
        _game.BeginLevel("S01");
        if (score is not null)
        {
            _game.Click(ShippedGame.View<LuPuzzleHudView>().PauseButton, next: "Pause Dialog");
            _game.Click(ShippedGame.View<LuPauseDialogView>().QuitButton);
        }
        while (_game.State != state)
        {
            _game.Step();
            if (_game.State == "LuStateShowingFinalTally")
                _game.Test.Tap(Key.Escape);
        }
        _game.Step(framesLater);
        _game.Test.Send(new(WindowEventKind.CloseAsked));
        _game.Step();

        Assert.That(_game.Test.Asked.Where(static call => call.StartsWith("ReportFinalScore", StringComparison.Ordinal)), Is.EqualTo(score is null ? [] : new[] { $"ReportFinalScore {score}" }));
        Assert.That(ReadSavedProfile().AllTimeBestScore.Value, Is.EqualTo(score ?? 1));
    }

    /// <summary>The rules are a puzzle state above another one. They open in the frame in which the time runs out.</summary>
    [Test]
    public void AMatchClosedWhileItsRulesAreShownIsReportedOnce()
    {
        _game.BeginLevel("S01");
        _game.Spin();
        var hud = ShippedGame.View<LuPuzzleHudView>();
        _game.Test.PointAt(hud.GoalListButton.Object);
        _game.Test.SetPressed(true);
        while (hud.PuzzleTimer.GetRemainingTime() >= 0.25f)
            _game.Test.Step(seconds: 0.25);
        _game.Test.SetPressed(false);
        _game.Test.Step(seconds: 0.3);
        Assert.That(_game.State, Is.EqualTo(LuStateShowingLevelRules.Name));
        _game.Test.Send(new(WindowEventKind.CloseAsked));
        _game.Step();
        Assert.That(_game.Test.Asked, Has.One.StartsWith("ReportFinalScore"));
    }

    [TestCase(false)]
    [TestCase(true, TestName = "The last goal is met, and the move isn't over yet")]
    public void AWonMatchCountsBeforeItsCelebration(bool isMoving)
    {
        _game.BeginLevel("S01");
        ShippedGame.Logic.NextGoalEventName = "";
        if (!isMoving)
            ShippedGame.Logic.GoalEventName = "";
        _game.Test.Send(new(WindowEventKind.CloseAsked));
        _game.Step();
        Assert.That(ShippedGame.Logic.Board.SubScores[(int)Category.VictoryBonus], Is.EqualTo(LuGameConfig.Instance.ScoringTable.VictoryBonus.Value));
        Assert.That(_game.Test.Asked, Has.One.EqualTo($"ReportFinalScore {ShippedGame.Logic.Board.Score}"));
    }

    /// <summary>
    /// The board must not become visible between the pause, the ribbon and the tally, or disappear before the curtain covers it.
    /// </summary>
    [TestCase(60)]
    [TestCase(10)]
    public void OneVeilCoversTheWholeEnding(int framesPerSecond)
    {
        _game.BeginLevel("S01");
        var dark = Find("Veil", "Dark").Get<Picture>()!;
        var leaf = Find("Transition", "Curtain", "Left").Transform;
        _game.Click(ShippedGame.View<LuPuzzleHudView>().PauseButton, next: "Pause Dialog");
        _game.Click(ShippedGame.View<LuPauseDialogView>().QuitButton);
        float darkness = 0f, closed = 0f;
        bool hasEnded = _game.Test.StepUntil(() =>
        {
            if (!ZoGlobals.Instance.Contains<LuPuzzleController>())
                return true;
            Assert.That(dark.Object.Active ? dark.Alpha : 0f, Is.GreaterThanOrEqualTo(darkness), _game.State);
            (darkness, closed) = (dark.Alpha, leaf.LocalScale.X);
            if (_game.State == "LuStateShowingFinalTally" && ShippedGame.View<LuRollupDialog>().OKButton.interactable)
                _game.Test.Tap(Key.Escape);
            return false;
        }, atMost: 20, 1.0 / framesPerSecond);
        Assert.That(hasEnded, Is.True);
        Assert.That((darkness, closed), Is.EqualTo((0.5f, 1f)).Within(0.01f));
        _game.Wait(1f);
        Assert.That((dark.Alpha, leaf.LocalScale.X), Is.EqualTo((0f, 0f)));
    }

    [Test]
    public void NothingOfAnEndingIsLeftInTheNextLevel()
    {
        _game.BeginLevel("S01");
        var score = ShippedGame.View<LuPuzzleHudView>().ScoreView;
        score.SetScore(1000, instantly: true);
        ShippedGame.Logic.GoalEventName = "";
        _game.Go(new LuStateVictoryCelebrationStart());
        Assert.That(FindLeftovers(), Is.Not.Empty, "while it is celebrated");
        _game.BeginLevel("S02");
        Assert.That((FindLeftovers().Length, score.Text.Text), Is.EqualTo((0, "0")));

        string[] FindLeftovers() => [.. _game.Test.Drawn.Items.ToArray().Select(static item => item.Source.Object.Path)
            .Where(static path => path.StartsWith("Veil", StringComparison.Ordinal) || path.StartsWith("Announcements", StringComparison.Ordinal))];
    }

    private static LuPlayerData ReadSavedProfile()
    {
        var saved = new LuPlayerData(LuPlayerManager.CurrentPlayer.PlayerId);
        saved.LoadCombined(ZoValidationMode.Silent, verbose: false);
        return saved;
    }

    private SceneObject Find(string root, params string[] path)
    {
        var found = _game.Test.Host.Scenes.FindObject(root)!;
        foreach (string name in path)
            found = found.Transform.Children.First(child => child.Name == name).Object;
        return found;
    }

    private void Begin(int complexity, string? spinBonus = null, string? winBonus = null)
    {
        LuPlayerManager.Data.TutorialFlags.SetCompleted("MainTutorial");
        _game.Click(ShippedGame.View<LuStartDialogView>().PlayButton, next: "Skillz UI");
        var parameters = new List<(string, string)> { ("Complexity", $"{complexity}"), ("OverrideSpins", $"{Spins}") };
        if (spinBonus is not null && winBonus is not null)
            parameters.AddRange([("SpinBonus", spinBonus), ("WinBonus", winBonus)]);
        _game.BeginMatch([.. parameters]);
        _game.RunUntil(LuStateShowingLevelRules.Name);
    }
}
