using System.Linq;
using Lumbrel.Flow;
using Lumbrel.Presentation;
using Zorlane.Host;

namespace Lumbrel.Content.Tests;

/// <summary>Tests that the rules panel and the tutorial say what is true in the current match.</summary>
public sealed class RulesTests : ShippedGameTest
{
    private static LuPuzzleRulesDialog Rules => ShippedGame.View<LuPuzzleRulesDialog>();

    /// <summary>The rows that are shown. The last one is the goal's.</summary>
    private static List<LuLevelRulesItem> Rows => new[] { Rules.OneObstacleRules, Rules.TwoObstacleRules, Rules.ThreeObstacleRules }[Rules.RuleLayouts.FindIndex(static layout => layout.Active)];

    [TestCase("M04", 12, "10 12 12", TestName = "Three tasks have their own numbers")]
    [TestCase("S03", 5, "5 5", TestName = "Barrels of two colours are two tasks")]
    [TestCase("S03", -3, "done done", TestName = "Surplus pieces don't count for another task")]
    [TestCase("S01", 7, "7", TestName = "One task is a sentence")]
    public void RulesCountAsTheGoalPanelDoes(string level, int left, string shown)
    {
        _game.BeginLevel(level);
        ShippedGame.LeaveToDo(left);
        _game.Click(ShippedGame.View<LuPuzzleHudView>().GoalListButton, next: LuStateShowingLevelRules.Name);
        var goal = Rows[^1];
        var numbers = goal.QuantityNeeded.Object.Active ? [goal.QuantityNeeded.Text]
            : Enumerable.Range(0, goal.Tasks!.GetNumberOfGoalItems()).Select(i => ReadTask(goal.Tasks.GetGoalItemAtIndex(i)!.Object));
        Assert.That(string.Join(' ', numbers), Is.EqualTo(shown));
    }

    [TestCase("C18", "750 120", "60", "6000", "3 or more")]
    [TestCase("C16", "60", "60", "6000", "4 or more")]
    [TestCase("M15", "80 80", "40", "4000", "3 or more")]
    [TestCase("C20", "90 0 0", "60", "6000", "3 or more", TestName = "Vines that have grown score nothing")]
    public void NumbersAreThoseOfTheMatch(string level, string pieces, string gem, string victory, string shot)
    {
        _game.BeginLevel(level);
        _game.Click(ShippedGame.View<LuPuzzleHudView>().PauseButton, next: "Pause Dialog");
        var pause = ShippedGame.View<LuPauseDialogView>();
        _game.Click(pause.LevelRulesButton, next: LuStateShowingLevelRules.Name);
        var points = Rows.SkipLast(1).Select(static row => row.ContainerValue.Object.Active ? row.ContainerValue.Text : row.ObstacleValue.Text);
        Assert.That((string.Join(' ', points), Rows[^1].GoalBonusValue.Text), Is.EqualTo((pieces, victory)));

        _game.Click(Rules.PlayButton, next: "Pause Dialog");
        _game.Click(pause.TutorialButton, next: LuStateTutorialDialog.Name);
        var tutorial = ShippedGame.View<LuTutorialDialogView>();
        Assert.That((tutorial.GoalGemScoreText!.Text, tutorial.VictoryBonusScoreText!.Text), Is.EqualTo((gem, victory)));
        Assert.That(tutorial.ShotText!.Text, Does.Contain(shot));
    }

    [TestCase("C20", "Burst gems that, Clear away what, Burst the gem", TestName = "Vines that are asked for haven't grown yet")]
    [TestCase("C05", "Burst gems beside, Steel never breaks.", TestName = "Rubies are only asked for and come out of carts")]
    public void WhatTheGoalAsksForIsExplained(string level, string rules)
    {
        _game.BeginLevel(level);
        _game.Click(ShippedGame.View<LuPuzzleHudView>().GoalListButton, next: LuStateShowingLevelRules.Name);
        Assert.That(string.Join(", ", Rows.SkipLast(1).Select(static row => string.Join(' ', row.MatchRules.Text.Split(' ').Take(3)))), Is.EqualTo(rules));
    }

    [Test]
    public void OnlyColoursOfTheLevelAreShown()
    {
        _game.BeginLevel("M15");
        _game.Click(ShippedGame.View<LuPuzzleHudView>().GoalListButton, next: LuStateShowingLevelRules.Name);
        var pictures = Rows[0].MechanicViewRoot.Object.GetAll<Picture>(below: true);
        Assert.That(pictures.Select(static picture => picture.Name), Is.EqualTo(new[] { "Red", "Green" }));
    }

    [Test]
    public void EveryRuleHasItsPictureValueAndTexts()
    {
        _game.BeginLevel("S02");
        var rules = Rules;
        int count = rules.RuleFilters.Count;
        Assert.That((rules.ScorePrototypes.Count, rules.GemPrefabs.Count), Is.EqualTo((count, count)));
        for (int rule = 0; rule < count; rule++)
            Assert.That(new[] { rules.TextChoices.GetMatchRuleText(rule), rules.TextChoices.GetBonusRuleText(rule) }, Has.None.Empty, $"{rules.RuleFilters[rule]}");
    }

    /// <summary>The number of a task, or "done" if its seal has taken the number's place.</summary>
    private static string ReadTask(SceneObject task) => task.GetAll<RichLabel>(below: true).SingleOrDefault()?.Text
        ?? (task.GetAll<Picture>(below: true).Any(static picture => picture.Name == "Seal") ? "done" : "nothing");
}
