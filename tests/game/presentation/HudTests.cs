/*
 * Checks the puzzle display: spin count, buttons, the offer to buy spins, the stock of a trick and
 * the rolling score. SetUp reads a new display before each test, so counts and switches start
 * afresh. Several calls act differently depending on what is already shown, so the order of calls
 * within a test matters.
 */
using Lumbrel.Presentation;
using Lumbrel.Tests.Flow;
using Zorlane.Host;

namespace Lumbrel.Tests.Presentation;

public sealed class HudTests : ViewTest
{
    private LuPuzzleHudView _hud = null!;

    [SetUp]
    public void ReadHud() => _hud = Test.Read(PuzzleScene.WriteHud()).Get<LuPuzzleHudView>()!;

    /// <summary>
    /// A fall by exactly one plays an opening animation and queues the idle one that fits the new
    /// count: 4 to 3, 2 to 1 and 1 to 0. A larger fall or an unchanged count goes straight to the
    /// idle animation.
    /// </summary>
    [TestCase(4, 3, "UsedMove", "Idle")]
    [TestCase(6, 3, "Idle", "")]
    [TestCase(3, 3, "Idle", "")]
    [TestCase(2, 1, "OneSpinLeftWarningIn", "OneSpinLeftWarningIdle")]
    [TestCase(1, 1, "OneSpinLeftWarningIdle", "")]
    [TestCase(1, 0, "LastSpinWarningIn", "LastSpinWarningIdle")]
    [TestCase(0, 0, "LastSpinWarningIdle", "")]
    public void SpinCountShowsWhatHappened(int before, int count, string started, string queued)
    {
        // Sets the count to compare with. Without animation nothing may start, or it could be
        // mistaken for the result of the second call.
        _hud.SetSpinCount(before, animate: false);
        Assert.That(_hud.SpinCountAnimator.IsAnimating, Is.False);
        _hud.SetSpinCount(count, animate: true);
        Assert.That((_hud.SpinCountLabel.Text, _hud.SpinCountAnimator.GetCurrentAnimationName()), Is.EqualTo(($"{count}", started)));
        // An empty name means that nothing is expected in the queue, and the queue is then not
        // looked at.
        Assert.That(queued == "" || _hud.SpinCountAnimator.HasQueuedAnimation(queued), Is.True);
    }

    [Test]
    public void SpinsAreForSaleInPlaceOfTheSpinButton()
    {
        _hud.EnableSpinButton().Forget();
        Assert.That(Await(_hud.EnablePayForSpinsUI(doShow: true, 150, canAffordSpin: false)), Is.GreaterThan(0));
        // Too little money blocks just the paying; ending the game must remain possible.
        Assert.That((_hud.PaySpinLabel.Text, _hud.EndButton.interactable, _hud.PayForSpinsButton.interactable), Is.EqualTo(("-150", true, false)));

        // The display is already visible, so only its text changes.
        Assert.That(Await(_hud.EnablePayForSpinsUI(doShow: true, 0, canAffordSpin: true)), Is.Zero);
        Assert.That((_hud.PaySpinLabel.Text, _hud.PayForSpinsButton.interactable), Is.EqualTo(("-0", true)));

        // With the offer open, this call closes the offer and leaves the spin button usable. The
        // button itself goes off at the second call, when there is no offer left to close.
        _hud.DisableSpinButton().Forget();
        Assert.That((_hud.ShowingPayForSpins, _hud.EndButton.interactable, _hud.SpinButton.interactable), Is.EqualTo((false, false, true)));
        _hud.DisableSpinButton().Forget();
        Assert.That(_hud.SpinButton.interactable, Is.False);
    }

    [Test]
    public void SpinButtonHasItsOwnSwitch()
    {
        _hud.DisableSpinButton().Forget();
        _hud.DisableButtons();
        // Switching all buttons back on must not undo the separate switch of the spin button.
        _hud.EnableButtons();
        Assert.That((_hud.PauseButton.interactable, _hud.SpinButton.interactable), Is.EqualTo((true, false)));
        _hud.EnableSpinButton().Forget();
        // Enabling a button that is already enabled must add nothing, so one entry is played for
        // both calls.
        _hud.EnableSpinButton().Forget();
        Step();
        Assert.That((_hud.SpinButton.interactable, Test.Played.Count), Is.EqualTo((true, 1)));
    }

    /// <summary>
    /// At zero the text is empty and hidden and the plus takes its place. An endless stock hides
    /// all three parts, though the text is still set.
    /// </summary>
    [TestCase(2, false, "2", true, true, false)]
    [TestCase(0, false, "", false, true, true)]
    [TestCase(5, true, "5", false, false, false)]
    public void TrickShowsWhatIsInStock(int count, bool infinite, string text, bool showsText, bool showsBacking, bool showsPlus)
    {
        // This display has just the three parts of the hammer, so SetHammerValue has to work
        // without the others.
        var hammer = Test.Read("""
            {
              "name": "Hud", "LuPuzzleHudView": { "_hammerCountLabel": "./Count", "_hammerCountBacking": "./Backing", "_hammerPlusIcon": "./Plus" },
              "children": [ { "name": "Count", "Label": {} }, { "name": "Backing" }, { "name": "Plus" } ]
            }
            """);
        hammer.Get<LuPuzzleHudView>()!.SetHammerValue(count, infinite);
        var (label, backing, plus) = (hammer.Transform.Children[0].Object, hammer.Transform.Children[1].Object, hammer.Transform.Children[2].Object);
        Assert.That((label.Get<Label>()!.Text, label.Active, backing.Active, plus.Active), Is.EqualTo((text, showsText, showsBacking, showsPlus)));
    }

    [Test]
    public void ScoreRollsToItsNewValue()
    {
        var score = _hud.ScoreView;
        score.SetScore(0, instantly: true);
        Assert.That(score.Text.Text, Is.EqualTo("0"));
        score.SetScore(1000, instantly: false);
        Step(8);
        Assert.That(score.Text.Text, Is.EqualTo("500"));

        // The score counts from its current value, down as well as up.
        score.SetScore(-1500, instantly: false);
        // The roll starts at the 500 on show, not at the former target of 1000: halfway to −1500
        // is 500 − 1000 = −500, whereas from 1000 it would be −250.
        Step(8);
        Assert.That(score.Text.Text, Is.EqualTo("-500"));
        Step(20);
        Assert.That(score.Text.Text, Is.EqualTo("-1.500"), "with the separators of the player's language");
        score.SetScore(7, instantly: true);
        // An instant score must still stand after a step, so no earlier roll may write over it.
        Step();
        Assert.That(score.Text.Text, Is.EqualTo("7"));
    }
}
