using Lumbrel.Flow;
using Lumbrel.Presentation;
using Category = Lumbrel.Rules.LuBoard.ScoreCategory;

namespace Lumbrel.Content.Tests;

/// <summary>Tests the offer of one more spin, which takes the place of the spin button.</summary>
public sealed class OfferTests
{
    private const int Score = 100000;

    private ShippedGame _game = null!;
    private LuPuzzleHudView _hud = null!;

    [SetUp]
    public void Start() => _game = new ShippedGame();

    [TearDown]
    public void End() => _game.Dispose();

    /// <summary>The last spin was just used, and the player goes on pressing, wherever the finger is.</summary>
    [TestCase(540, 960)]
    [TestCase(1280, 720)]
    public void PressesMeantForSpinNeitherBuyNorEnd(int width, int height)
    {
        Offer(width, height);
        for (int press = 0; press < 8; press++)
            _game.Click(press % 2 == 0 ? _hud.PayForSpinsButton : _hud.EndButton);
        for (int press = 0; press < 10; press++)
            _game.Click(_hud.SpinButton);
        Assert.That((_game.State, ShippedGame.Logic.HasPerformedOneSpin, ShippedGame.Logic.Board.Score), Is.EqualTo((LuStateWaitingForAction.Name, false, Score)));

        int price = ShippedGame.Logic.GetPayForSpinScore();
        _game.Click(_hud.PayForSpinsButton, next: LuStateWaitingForAction.Name);
        Assert.That((ShippedGame.Logic.HasPerformedOneSpin, ShippedGame.Logic.Board.Score), Is.EqualTo((true, Score - price)));
        Assert.That(_hud.SpinButton.Object.ActiveInTree, Is.True);
        Assert.That(_game.Errors, Is.Empty);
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

    private void Offer(int width, int height)
    {
        _game.Test.Resize(width, height);
        _game.BeginLevel("S12");
        _hud = ShippedGame.View<LuPuzzleHudView>();
        ShippedGame.Logic.Board.AddScore(Score, Category.PlayGems);
        _hud.DisableSpinButton().Dispose();
        _hud.EnablePayForSpinsUI(doShow: true, ShippedGame.Logic.GetPayForSpinScore(), canAffordSpin: true).Dispose();
    }

    private bool HandIsDrawn()
    {
        foreach (var item in _game.Test.Drawn.Items)
        {
            if (item.Source.Object.Path.EndsWith("Hint/Art/Hand", StringComparison.Ordinal) && item.Pixels.Height > 1f)
                return true;
        }
        return false;
    }
}
