/*
 * Plays small drawn levels and compares what the rules dialog, the goal flash and the spin button
 * show. Each test calls Start first, which returns after the rules dialog has been closed and the
 * game waits for the player. PresentGoal then enters the goal state directly, while the tests of
 * the rules use the dialog itself. The expected texts and layouts come from the scene that
 * PuzzleScene writes.
 */
using System.Linq;
using Lumbrel.Flow;
using Lumbrel.Presentation;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Lumbrel.Tests.Flow;

/// <summary>Tests how the player is informed about a level's goals.</summary>
public sealed class GoalTests
{
    private HeadlessGame _game = null!;

    /// <summary>
    /// Looked up at each use, because each game loads the scene anew and a kept dialog would belong
    /// to an earlier one.
    /// </summary>
    private static LuPuzzleRulesDialog Rules => ZoSceneManager.FindSceneView<LuPuzzleRulesDialog>();

    private static LuGoalFlashDialog Flash => ZoSceneManager.FindSceneView<LuGoalFlashDialog>();

    [TearDown]
    public void NothingWentWrong() => Assert.That(_game.Failures, Is.Empty);

    [Test]
    public void RulesTellOfTheBoardAndOfTheGoal()
    {
        Start("s1 h R . R G / G G B B R G");
        Assert.That(Rules.Object.Active, Is.False, "closed by the button that begins the level");
        _game.Tap(_game.Hud.ScoreViewButton);
        _game.RunUntil(LuStateShowingLevelRules.Name, maxSeconds: 1f);
        _game.Step(2);
        // The board has a stone and a chest, so the second layout, with two obstacle rows, is the
        // active one. Opened in the middle of a game, the dialog's button says okay and not play.
        Assert.That((Rules.RuleLayouts[0].Active, Rules.RuleLayouts[1].Active, Rules.OkayText.Active, Rules.PlayText.Active), Is.EqualTo((false, true, true, false)));
        Assert.That(Rules.LevelNameLabels[1].Text, Is.EqualTo("Test"));
        Assert.That(Rules.TwoObstacleRules.Select(Describe), Is.EqualTo(new[]
        {
            "Break stones, ObstacleValue 100", "Open chests, ContainerValue 100", "Red gems count, QuantityNeeded 10000, GoalBonusValue 2000",
        }));

        // A second press has no further effect.
        _game.Tap(Rules.PlayButton);
        _game.Tap(Rules.PlayButton);
        _game.RunUntil(LuStateWaitingForAction.Name, maxSeconds: 1f);
        // Another second of frames, so that a late effect of the second press would still be
        // noticed.
        _game.Step(30);
        Assert.That((_game.State, Rules.Object.Active), Is.EqualTo((LuStateWaitingForAction.Name, false)));
    }

    /// <summary>
    /// In the second case stones, chests and ice compete for two obstacle rows, and the ice is
    /// dropped. The number of the layout is one more than its index, hence the subtraction below.
    /// </summary>
    [TestCase("R G", 1, "Match gems", TestName = "Without obstacles there is the first rule")]
    [TestCase("s h iR", 2, "Break stones", TestName = "What has no room is left out")]
    public void RulesFitTheirLayouts(string board, int rules, string first)
    {
        Start(board);
        Assert.That(Rules.RuleLayouts.FindIndex(static layout => layout.Active), Is.EqualTo(rules - 1));
        Assert.That((rules == 1 ? Rules.OneObstacleRules : Rules.TwoObstacleRules)[0].MatchRules.Text, Is.EqualTo(first));
    }

    [Test]
    public void GoalIsShownForAMoment()
    {
        Start("R G");
        PresentGoal();
        Assert.That((Flash.Object.Active, Flash.GoalList.GetNumberOfGoalItems()), Is.EqualTo((true, 1)));

        // Closing the dialog also works after the player has left the game and returned.
        _game.Hud.PauseResumePanel.Active = true;
        // The pause is set by hand, so the check after the tap shows that the resume button itself
        // restores both the time scale and the panel.
        _game.Test.Host.Clock.TimeScale = 0f;
        _game.Tap(_game.Hud.ResumeButton);
        _game.Step(2);
        Assert.That((_game.Test.Host.Clock.TimeScale, _game.Hud.PauseResumePanel.Active), Is.EqualTo((1f, false)));

        _game.RunUntil(LuStateWaitingForAction.Name, maxSeconds: 2f);
        Assert.That(Flash.Object.Active, Is.False);
    }

    /// <summary>
    /// With one spin left the tap ends the goal at once and spins. With none the goal stays up, and
    /// the offer to buy spins appears only when the game waits again, with nothing bought yet.
    /// </summary>
    [TestCase("1", true, TestName = "A spin needn't wait for the goal")]
    [TestCase("0", false, TestName = "A spin that must be bought waits for its offer")]
    public void SpinButtonDuringTheGoal(string spins, bool isSpinning)
    {
        Start("R G", spins);
        PresentGoal();
        _game.Hud.SpinButton.interactable = true; // even if it is enabled by mistake
        _game.Tap(_game.Hud.SpinButton);
        _game.Step(2);
        Assert.That(_game.State != LuStateShowingGoalStart.Name, Is.EqualTo(isSpinning));
        _game.Step(5);
        Assert.That((_game.Logic.HasPerformedOneSpin, Flash.Object.Active), Is.EqualTo((isSpinning, !isSpinning)));
        _game.RunUntil(LuStateWaitingForAction.Name, maxSeconds: 10f);
        Assert.That((_game.Hud.ShowingPayForSpins, _game.Logic.SpinsBought), Is.EqualTo((!isSpinning, 0)));
    }

    /// <summary>
    /// The number of spins is passed as a match parameter in the prepare callback, which runs while
    /// the game loads and before the puzzle is introduced.
    /// </summary>
    private void Start(string board, string spins = "14") => _game = HeadlessGame.Start(TestLevel.Draw(board), seed: 5, () =>
        LuSkillzMatchDelegate.Instance.OnMatchWillBegin(new TournamentMatch(new Dictionary<string, string> { ["OverrideSpins"] = spins }, [])));

    private void PresentGoal()
    {
        _game.Go(new LuStateShowingGoalStart());
        _game.RunUntil(LuStateShowingGoalStart.Name, maxSeconds: 1f);
    }

    /// <summary>The texts of a row, in the order of its labels.</summary>
    private static string Describe(LuLevelRulesItem row)
    {
        // Inactive labels are skipped and the picture is dropped by OfType, since it has no label.
        // Labels whose names end in Rules give only their text, the others name and text, as in
        // "ObstacleValue 100".
        var labels = row.Transform.Children.Where(static child => child.Object.Active).Select(static child => child.Object.Get<RichLabel>()).OfType<RichLabel>();
        return string.Join(", ", labels.Select(static label => label.Object.Name.EndsWith("Rules", StringComparison.Ordinal) ? label.Text : $"{label.Object.Name} {label.Text}"));
    }
}
