using System.Linq;
using Lumbrel.Flow;
using Lumbrel.Presentation;
using Zorlane.Engine.Core;

namespace Lumbrel.Content.Tests;

/// <summary>Tests that nobody can study the pieces while the clock stands.</summary>
public sealed class PauseTests : ShippedGameTest
{
    [TestCase(405, 720)]
    [TestCase(1280, 720)]
    [TestCase(1024, 768)]
    public void EmptyTrayCoversBoardAndReels(int width, int height)
    {
        _game.Test.Resize(width, height);
        _game.BeginLevel("S12");
        _game.Spin();
        Assert.That(_game.Test.FindDrawn("Empty Tray/Tray"), Is.Null);
        _game.Click(ShippedGame.View<LuPuzzleHudView>().PauseButton, next: "Pause Dialog");

        var items = _game.Test.Drawn.Items.ToArray();
        int tray = Array.FindIndex(items, static item => item.Source.Object.Path.EndsWith("Empty Tray/Tray", StringComparison.Ordinal));
        var pieces = items.Where(static item => item.Source.Object.Path.Contains("/Grid/Gems/", StringComparison.Ordinal)).ToList();
        Assert.That(pieces, Has.Count.GreaterThanOrEqualTo(63), "seven columns of eight pieces and a reel");
        var (left, bottom, right, top) = Measure(items[tray].Pixels);
        foreach (var piece in pieces)
        {
            var (x, y, farX, farY) = Measure(piece.Pixels);
            Assert.That(Array.IndexOf(items, piece) < tray && x > left && y > bottom && farX < right && farY < top, Is.True, piece.Source.Object.Path);
        }
    }

    /// <summary>Pause is pressed while a move is shown, and then the window is minimised before the move is over.</summary>
    [Test]
    public void TheGreetingTakesThePlaceOfAPauseAskedForBefore()
    {
        _game.BeginLevel("S12");
        _game.Spin();
        _game.BeginMove(new ZoRandomGenerator(1));
        _game.Click(ShippedGame.View<LuPuzzleHudView>().PauseButton);
        _game.LeaveAndComeBack();
        _game.Wait(0.5f);
        Assert.That(_game.State, Is.Not.EqualTo(LuStateWaitingForAction.Name), "the move isn't over yet");
        _game.Click(ShippedGame.View<LuPuzzleHudView>().ResumeButton, next: LuStateWaitingForAction.Name);
        Assert.That(_game.State, Is.EqualTo(LuStateWaitingForAction.Name));
    }

    /// <summary>Pause is pressed just as the window comes back.</summary>
    [Test]
    public void ADialogOpenedOnReturningIsPauseEnough()
    {
        _game.BeginLevel("S12");
        _game.Spin();
        var hud = ShippedGame.View<LuPuzzleHudView>();
        _game.Test.PointAt(hud.PauseButton.Object);
        _game.Test.SetPressed(true);
        _game.Step();
        _game.LeaveAndComeBack();
        _game.Test.SetPressed(false);
        _game.RunUntil("Pause Dialog");
        _game.Click(ShippedGame.View<LuPauseDialogView>().ActionButton!, next: LuStateWaitingForAction.Name);
        Assert.That(hud.PauseResumePanel.Active, Is.False);
    }

    private static (float Left, float Bottom, float Right, float Top) Measure(Zorlane.Host.Rect area) => (area.X, area.Y, area.X + area.Width, area.Y + area.Height);
}
