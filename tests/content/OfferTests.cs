using System.Linq;
using System.Numerics;
using Lumbrel.Flow;
using Lumbrel.Presentation;
using Zorlane.Engine.Core;
using Zorlane.Host;
using Category = Lumbrel.Rules.LuBoard.ScoreCategory;

namespace Lumbrel.Content.Tests;

/// <summary>Tests the offer of one more spin, which takes the place of the spin button.</summary>
public sealed class OfferTests : ShippedGameTest
{
    private const int Score = 100000;

    private LuPuzzleHudView _hud = null!;

    /// <summary>The last spin was just used, and the player goes on pressing one end of the spin button.</summary>
    [TestCase(540, 960, -0.45f)]
    [TestCase(540, 960, 0.45f)]
    [TestCase(1280, 720, 0.45f)]
    public void PressesMeantForSpinNeitherBuyNorEnd(int width, int height, float place)
    {
        Offer(width, height);
        var button = _game.Test.FindDrawn("Spin/Body/Face")!.Value;
        var pressed = _game.Test.Host.Screen.Find(_hud.SpinButton.Object.Transform) + new Vector2(place * button.Width, 0f);
        for (int press = 0; press < 25; press++)
        {
            _game.Test.Send(new(WindowEventKind.PointerDown, pressed));
            _game.Test.Send(new(WindowEventKind.PointerUp, pressed));
            _game.Step(3);
        }
        Assert.That((_game.State, ShippedGame.Logic.HasPerformedOneSpin, ShippedGame.Logic.Board.Score), Is.EqualTo((LuStateWaitingForAction.Name, false, Score)));

        int price = ShippedGame.Logic.GetPayForSpinScore();
        _game.Wait(0.5f);
        _game.Click(_hud.PayForSpinsButton, next: LuStateWaitingForAction.Name);
        Assert.That((ShippedGame.Logic.HasPerformedOneSpin, ShippedGame.Logic.Board.Score), Is.EqualTo((true, Score - price)));
        Assert.That(_hud.SpinButton.Object.ActiveInTree, Is.True);
    }

    /// <summary>The last spin of this match was just used, and its parameters don't let players buy another.</summary>
    [TestCase(540, 960)]
    [TestCase(1280, 720)]
    public void OnlyEndIsOfferedWhereBuyingIsSwitchedOff(int width, int height)
    {
        ShippedGame.SetParameters(new() { ["PayForSpinsEnabled"] = "false" });
        Offer(width, height);
        _game.Wait(1f);
        Assert.That(FindOffered(), Is.EqualTo(new[] { "Offer/End/Face", "Offer/End/Face/Caption" }));
        _game.Click(_hud.EndButton, next: "LuStateShowingFinalTally");
    }

    [TestCase(false, TestName = "END ends the match at once, and the next one has its spin button again")]
    [TestCase(true, TestName = "The same from the pause dialog")]
    public void OfferGoesWithItsMatch(bool isPaused)
    {
        UseTheLastSpin();
        _game.Wait(1f);
        if (isPaused)
            _game.Click(_hud.PauseButton, next: "Pause Dialog");
        float left = _hud.PuzzleTimer.GetRemainingTime();
        _game.Click(isPaused ? ShippedGame.View<LuPauseDialogView>().QuitButton : _hud.EndButton, next: "LuStateShowingFinalTally");
        Assert.That((FindOffered(), _hud.PuzzleTimer.GetRemainingTime()), Is.EqualTo((Array.Empty<string>(), left)).Within(0.1f));
        _game.FinishMatch();
        _game.BeginLevel("S12");
        Assert.That(FindOffered(), Has.Some.StartsWith("Spin/").And.None.StartsWith("Offer/"));
        _game.Spin();
        Assert.That((ShippedGame.Logic.HasPerformedOneSpin, ShippedGame.Logic.SpinsBought), Is.EqualTo((true, 0)));
    }

    [TestCase(0.9f, 1)]
    [TestCase(0.4f, 0)]
    public void ASpinIsSoldOnlyIfItsGemsCanBeUsed(float secondsLeft, int bought)
    {
        UseTheLastSpin();
        _game.Test.Step((int)((_hud.PuzzleTimer.GetRemainingTime() - 1f) * 4), 0.25);
        _game.Wait(_hud.PuzzleTimer.GetRemainingTime() - secondsLeft);
        int score = ShippedGame.Logic.Board.Score;
        _game.Click(_hud.PayForSpinsButton);
        Assert.That((ShippedGame.Logic.SpinsBought, ShippedGame.Logic.Board.Score), Is.EqualTo((bought, score - bought * 100)));
    }

    [Test]
    public void HandOfTheSpinButtonLeavesWithIt()
    {
        Offer(540, 960);
        _game.Wait(1f);
        _hud.SpinButtonHintAnimator.StartTransitionIn().Dispose();
        _game.Wait(1f);
        Assert.That(HandIsDrawn(), Is.False);
        _hud.EnablePayForSpinsUI(doShow: false, 0, canAffordSpin: true).Dispose();
        _game.Wait(1f);
        Assert.That(HandIsDrawn(), Is.True);
    }

    /// <summary>Players who buy often know the place, and press there before the button has unfolded.</summary>
    [TestCase(0.4f, 0.5f)]
    [TestCase(0.6f, 0.15f)]
    public void BuyTakesAPressThatFollowsOneMadeTooEarly(float seconds, float later)
    {
        Offer(540, 960);
        _game.Wait(seconds);
        _game.Click(_hud.PayForSpinsButton);
        Assert.That(_game.State, Is.EqualTo(LuStateWaitingForAction.Name), "the button isn't there yet");
        _game.Wait(later);
        _game.Click(_hud.PayForSpinsButton);
        Assert.That(_game.State, Is.EqualTo(LuStateSpinning.Name));
    }

    /// <summary>Plays a match with a single spin until another is offered.</summary>
    private void UseTheLastSpin()
    {
        ShippedGame.SetParameters(new() { ["OverrideSpins"] = "1", ["SpinCost"] = "100" });
        _game.BeginLevel("S12");
        _hud = ShippedGame.View<LuPuzzleHudView>();
        while (!_hud.ShowingPayForSpins)
            _game.PlayMove(new ZoRandomGenerator(1));
    }

    private void Offer(int width, int height)
    {
        _game.Test.Resize(width, height);
        _game.BeginLevel("S12");
        _hud = ShippedGame.View<LuPuzzleHudView>();
        ShippedGame.Logic.Board.AddScore(Score, Category.PlayGems);
        _hud.DisableSpinButton().Dispose();
        _hud.EnablePayForSpinsUI(doShow: true, ShippedGame.Logic.GetPayForSpinScore(), canAffordSpin: true).Dispose();
    }

    /// <summary>Returns what is drawn in the place of the spin button.</summary>
    private string[] FindOffered() =>
        [.. _game.Test.Drawn.Items.ToArray().Select(static item => item.Source.Object.Path.Split("/Bottom/Middle/")).Where(static path => path.Length > 1).Select(static path => path[1])];

    private bool HandIsDrawn() => _game.Test.FindDrawn("Hint/Art/Tip/Hand") is { Height: > 1f };
}
