using Lumbrel.Flow;
using Lumbrel.Presentation;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Content.Tests;

/// <summary>
/// Hasty players press twice. If the first press opens or closes a panel, the second one must not hit what is then at the same
/// place.
/// </summary>
public sealed class SecondPressTests : ShippedGameTest
{
    private const float BetweenPresses = 0.5f;

    private readonly List<string> _states = [];

    [TestCase(540, 960)]
    [TestCase(1280, 720)]
    public void SecondPressHitsNothingNew(int width, int height)
    {
        _game.Test.Resize(width, height);
        _game.BeginLevel("S02");
        _game.Spin();
        _game.Test.PlayFrame = PlayFrame;
        var hud = ShippedGame.View<LuPuzzleHudView>();
        Assert.That(PressTwice(hud.PauseButton), Is.EqualTo("Waiting For Action > Pause Dialog"));
        _game.Click(ShippedGame.View<LuPauseDialogView>().OptionsButton, next: "Options Dialog");

        // The lower half of this button lies above the one that ends the match.
        Assert.That(PressTwice(ShippedGame.View<LuOptionsDialogView>().CancelButton!, -0.4f), Is.EqualTo("Options Dialog > Pause Dialog"));
        Assert.That(PressTwice(ShippedGame.View<LuPauseDialogView>().ActionButton!), Is.EqualTo("Pause Dialog > Waiting For Action"));

        _game.LeaveAndComeBack();
        _game.Wait(0.5f);
        Assert.That(PressTwice(hud.ResumeButton), Is.EqualTo("Waiting For Action"));
        Assert.That(hud.PauseResumePanel.Active, Is.False);
    }

    /// <summary>Any press sends off the card of a new goal, which leaves most of the board visible.</summary>
    [TestCase(2, true)]
    [TestCase(7, false, TestName = "A square that the card covered takes no second press")]
    public void SquareSeenAllTheTimeTakesTheSecondPress(int row, bool isMove)
    {
        _game.Test.Resize(540, 960);
        _game.BeginLevel("S12");
        ShippedGame.Request(new LuStateShowingGoalStart());
        _game.Wait(0.8f);
        _game.Test.PlayFrame = PlayFrame;
        var square = ShippedGame.FindButton(new(3, row));
        Assert.That(PressTwice(square), Does.StartWith("ShowingGoalStart > Waiting For Action"));
        Assert.That(_states.Contains(LuStateShowingPotentialMove.Name), Is.EqualTo(isMove));
    }

    /// <summary>Returns the states from the first press until some time after the second.</summary>
    private string PressTwice(IZoButton button, float height = 0f)
    {
        _states.Clear();
        var place = _game.Test.Host.Screen.Find(button.Object.Transform);
        if (button.Object.Transform is Rectangle rectangle)
            place.Y += height * rectangle.Size.Y * _game.Test.Host.Screen.PixelsPerUnit(rectangle);
        for (int press = 0; press < 2; press++)
        {
            _game.Test.Send(new(WindowEventKind.PointerDown, place));
            _game.Test.Send(new(WindowEventKind.PointerUp, place));
            _game.Wait(press == 0 ? BetweenPresses : 1.5f);
        }
        return string.Join(" > ", _states);
    }

    private bool PlayFrame(double seconds)
    {
        bool goesOn = _game.Test.Host.Step(seconds);
        if (_states.Count == 0 || _states[^1] != _game.State)
            _states.Add(_game.State);
        return goesOn;
    }
}
