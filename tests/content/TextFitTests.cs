using System.Globalization;
using Lumbrel.Flow;
using Lumbrel.Presentation;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Lumbrel.Content.Tests;

/// <summary>Checks that texts stay on their cards, in each language, in a tall and in a wide window.</summary>
public sealed class TextFitTests
{
    private const int LongScore = 1234567;

    private static readonly (int Width, int Height)[] _windows = [(540, 960), (1280, 720)];

    private readonly List<string> _misfits = [];
    private ShippedGame _game = null!;

    [TestCase("en")]
    [TestCase("de")]
    public void TextsStayOnTheirCards(string language)
    {
        var before = CultureInfo.CurrentUICulture;
        CultureInfo.CurrentUICulture = new CultureInfo(language);
        try
        {
            _misfits.Clear();
            _game = new ShippedGame();
            Look("menu");
            _game.BeginLevel("C20");
            ShippedGame.Logic.Board.AddScore(LongScore, LuBoard.ScoreCategory.PlayGems);
            ShippedGame.View<LuPuzzleHudView>().ScoreView.SetScore(LongScore, instantly: true);
            Look("match");
            LookAtOffer();
            LookAtPause();
            _game.RunUntil("LuStateShowingFinalTally");
            _game.Wait(4f);
            Look("tally");
        }
        finally
        {
            CultureInfo.CurrentUICulture = before;
            _game.Dispose();
        }
        Assert.That(_misfits, Is.Empty);
    }

    private void LookAtOffer()
    {
        var hud = ShippedGame.View<LuPuzzleHudView>();
        hud.EnablePayForSpinsUI(doShow: true, spinCost: 24000, canAffordSpin: true).Dispose();
        _game.Wait(1f);
        Look("offer");
        hud.EnablePayForSpinsUI(doShow: false, spinCost: 0, canAffordSpin: true).Dispose();
        _game.Wait(1f);
    }

    private void LookAtPause()
    {
        _game.Click(ShippedGame.View<LuPuzzleHudView>().PauseButton, next: "Pause Dialog");
        Look("pause");
        var pause = ShippedGame.View<LuPauseDialogView>();
        _game.Click(pause.LevelRulesButton, next: LuStateShowingLevelRules.Name);
        Look("rules");
        LookAtAllRules();
        _game.Click(ShippedGame.View<LuPuzzleRulesDialog>().PlayButton, next: "Pause Dialog");
        _game.Click(pause.OptionsButton, next: "Options Dialog");
        Look("options");
        _game.Test.Tap(Key.Escape);
        _game.RunUntil("Pause Dialog");
        _game.Click(pause.TutorialButton, next: LuStateTutorialDialog.Name);
        var tutorial = ShippedGame.View<LuTutorialDialogView>();
        for (int page = 1; page < tutorial.SlideAnimators.Length; page++)
        {
            Look($"tutorial {page}");
            _game.Click(tutorial.NextButton);
            _game.Wait(1f);
        }
        Look("last page of the tutorial");
        _game.Click(tutorial.NextButton, next: "Pause Dialog");
        _game.Click(pause.QuitButton);
    }

    /// <summary>Writes each rule into two neighbouring rows, where a fourth line would reach the other row.</summary>
    private void LookAtAllRules()
    {
        var dialog = ShippedGame.View<LuPuzzleRulesDialog>();
        for (int i = 0; i < dialog.RuleLayouts.Count; i++)
            dialog.RuleLayouts[i].Active = i == 2;
        var (upper, lower) = (dialog.ThreeObstacleRules[0].MatchRules, dialog.ThreeObstacleRules[1].MatchRules);
        upper.Object.Active = lower.Object.Active = true;
        for (int rule = 0; rule < dialog.RuleFilters.Count; rule++)
        {
            upper.Text = lower.Text = dialog.TextChoices.GetMatchRuleText(rule).FormatSafe("3");
            _game.Step();
            var below = _game.Test.FindDrawn(lower.Object.Path)!.Value;
            if (_game.Test.FindDrawn(upper.Object.Path)!.Value.Y < below.Y + below.Height)
                _misfits.Add($"too long for a row: {upper.Text}");
        }
    }

    private void Look(string what)
    {
        foreach (var (width, height) in _windows)
        {
            _game.Test.Resize(width, height);
            _game.Step(2);
            var items = _game.Test.Drawn.Items;
            for (int i = 0; i < items.Length; i++)
            {
                if (items[i].Source is TextDrawable && FindCard(items, i) is { } card && !Holds(card.Pixels, items[i].Pixels))
                    _misfits.Add($"{what}, {width}x{height}: {items[i].Source.Object.Path} {items[i].Pixels} leaves {card.Source.Object.Path} {card.Pixels}");
                for (int j = 0; items[i].Source is TextDrawable && j < i; j++)
                {
                    if (items[j].Source is TextDrawable && Touch(items[i].Pixels, items[j].Pixels) && FindCard(items, i) == FindCard(items, j))
                        _misfits.Add($"{what}, {width}x{height}: {items[i].Source.Object.Path} touches {items[j].Source.Object.Path}");
                }
            }
        }
    }

    /// <summary>Finds the last picture drawn below the text's middle.</summary>
    private static Drawn? FindCard(ReadOnlySpan<Drawn> items, int text)
    {
        var (x, y, width, height) = items[text].Pixels;
        for (int i = text - 1; i >= 0; i--)
        {
            if (items[i].Source is Picture && Holds(items[i].Pixels, new Rect(x + width / 2, y + height / 2, 0, 0)))
                return items[i];
        }
        return null;
    }

    private static bool Touch(Rect one, Rect other) =>
        one.X < other.X + other.Width && other.X < one.X + one.Width && one.Y < other.Y + other.Height && other.Y < one.Y + one.Height;

    private static bool Holds(Rect card, Rect it) =>
        it.X >= card.X && it.Y >= card.Y && it.X + it.Width <= card.X + card.Width && it.Y + it.Height <= card.Y + card.Height;
}
