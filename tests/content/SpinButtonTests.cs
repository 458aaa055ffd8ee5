using System.Linq;
using Lumbrel.Flow;
using Lumbrel.Presentation;
using Zorlane.Host;

namespace Lumbrel.Content.Tests;

/// <summary>Tests that the spin button always shows whether the player should press it, wait, or look at the board.</summary>
public sealed class SpinButtonTests : ShippedGameTest
{
    private Transform _button = null!;

    [SetUp]
    public void Start()
    {
        _game.BeginLevel("S12");
        _button = ShippedGame.View<LuPuzzleHudView>().SpinButton.Object.Transform;
    }

    [Test]
    public void SpinButtonShowsWhatToDo()
    {
        Assert.That(Look(), Is.EqualTo("ready"));
        _game.Test.Tap(_button.Object);
        _game.Step(1);
        Assert.That((_game.State, Look()), Is.EqualTo((LuStateSpinning.Name, "pressed")));
        _game.Step(3);
        Assert.That((_game.State, Look()), Is.EqualTo((LuStateSpinning.Name, "waiting")));
        Assert.That(ShippedGame.View<LuPuzzleHudView>().SpinCountLabel.Text, Is.EqualTo($"{ShippedGame.Logic.SpinsRemaining}"));
        _game.RunUntil(LuStateWaitingForAction.Name);
        Assert.That((Look(), Find("Arrows").LocalAngles.Z), Is.EqualTo(("resting", 0f)));
    }

    [Test]
    public void RestingButtonShakesAndDoesNothingElse()
    {
        _game.Spin();
        int spins = ShippedGame.Logic.SpinsRemaining;
        _game.Test.Tap(_button.Object);
        _game.Step(2);
        Assert.That((Find("Body").LocalPosition.X != 0f, Look()), Is.EqualTo((true, "resting")));
        _game.Wait(1f);
        Assert.That((Find("Body").LocalPosition.X, _game.State, ShippedGame.Logic.SpinsRemaining), Is.EqualTo((0f, LuStateWaitingForAction.Name, spins)));
    }

    /// <summary>The next move can begin before the announcement has gone.</summary>
    [TestCase(540, 960)]
    [TestCase(1280, 720)]
    public void FreeSpinIsAnnouncedBesideTheBoard(int width, int height)
    {
        _game.Test.Resize(width, height);
        ShippedGame.View<LuPuzzleHudView>().BoostAnimator.StartState(LuBoostAnimator.AnimationState.FreeSpin, 0f).Dispose();
        _game.Wait(0.5f);
        var ribbon = _game.Test.FindDrawn("Free Spin/Ribbon")!.Value;
        foreach (var square in ShippedGame.View<LuBoardView>().Buttons)
        {
            var middle = _game.Test.Host.Screen.Find(square.Object.Transform);
            Assert.That(middle.X > ribbon.X && middle.Y > ribbon.Y && middle.X < ribbon.X + ribbon.Width && middle.Y < ribbon.Y + ribbon.Height, Is.False);
        }
    }

    private string Look()
    {
        string sprite = Find("Face").Object.Get<Picture>()!.Sprite!.Name;
        return Find("Halo").Object.ActiveInTree ? "ready" : sprite.Contains("pressed", StringComparison.Ordinal) ? "pressed"
            : !sprite.Contains("disabled", StringComparison.Ordinal) ? sprite : Find("Arrows").LocalAngles.Z != 0f ? "waiting" : "resting";
    }

    private Transform Find(string name) => _button.Object.GetAll<Transform>(below: true, withInactive: true).First(part => part.Name == name);
}
