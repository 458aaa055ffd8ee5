using Lumbrel.Flow;
using Lumbrel.Presentation;
using Zorlane.Host;

namespace Lumbrel.Content.Tests;

/// <summary>Tests the card of the next goal, which flies to the goal panel and becomes it.</summary>
public sealed class GoalCardTests : ShippedGameTest
{
    private const string Card = "Goal Flash/", Panel = "Hud/Frame/Top/Goals/List/";

    /// <summary>The press begins beside the card and ends on it, if it is already there.</summary>
    [TestCase(540, 960, null, 80)]
    [TestCase(1280, 720, null, 80)]
    [TestCase(540, 960, 4, 22, TestName = "A press sends the card off")]
    [TestCase(540, 960, 30, 49, TestName = "A press sends the card off wherever it ends")]
    public void CardBecomesThePanel(int width, int height, int? pressed, int frames)
    {
        _game.Test.Resize(width, height);
        _game.BeginLevel("S12");
        ShippedGame.Request(new LuStateShowingGoalStart());
        Assert.That(_game.Test.StepUntil(() => _game.State == LuStateShowingGoalStart.Name, atMost: 1), Is.True);

        Rect? last = null;
        int frame = 0;
        for (; _game.State == LuStateShowingGoalStart.Name; frame++)
        {
            Assert.That(FindNumber(Panel), Is.Null, $"the panel is empty in frame {frame}");
            last = FindNumber(Card) ?? last;
            if (frame == pressed || frame == pressed + 1)
            {
                _game.Test.PointAt(frame == pressed ? ShippedGame.View<LuBoardView>().Buttons[0].Object : ShippedGame.View<LuGoalFlashDialog>().DismissEarlyButton!.Object);
                _game.Test.SetPressed(frame == pressed);
            }
            _game.Test.Step();
        }
        Assert.That(frame, Is.EqualTo(frames).Within(3), "frames until the next move");
        Assert.That(FindNumber(Card), Is.Null);
        var (there, panel) = (last!.Value, FindNumber(Panel)!.Value);
        Assert.That(MathF.Abs(there.X - panel.X) + MathF.Abs(there.Y - panel.Y) + MathF.Abs(there.Height - panel.Height), Is.LessThan(12f), "pixels in the last frame of the flight");
    }

    /// <summary>Frames count from the one before the card. It flies off after about 32 and is gone after 40.</summary>
    [TestCase(540, 960, 24, 25)]
    [TestCase(1280, 720, 24, 25)]
    [TestCase(540, 960, 0, 10, TestName = "A press on pause counts if the card comes before the release")]
    [TestCase(1280, 720, 39, 40, TestName = "A press on pause counts while the card flies past")]
    [TestCase(540, 960, 35, 45, TestName = "A press on pause counts if the card has gone before the release")]
    public void PressOnPauseCountsUnderTheCard(int width, int height, int pressed, int released)
    {
        _game.Test.Resize(width, height);
        _game.BeginLevel("S12");
        var pause = _game.Test.Host.Screen.Find(ShippedGame.View<LuPuzzleHudView>().PauseButton.Object.Transform);
        for (int frame = 0; frame <= released; frame++)
        {
            if (frame == 1)
                ShippedGame.Request(new LuStateShowingGoalStart());
            if (frame == pressed)
                _game.Test.Send(new(WindowEventKind.PointerDown, pause));
            if (frame == released)
                _game.Test.Send(new(WindowEventKind.PointerUp, pause));
            _game.Step();
        }
        _game.RunUntil("Pause Dialog", atMost: 1f);
    }

    /// <summary>Finds the pixels of the first goal's number, or null if it isn't drawn.</summary>
    private Rect? FindNumber(string below)
    {
        foreach (var item in _game.Test.Drawn.Items)
        {
            if (item.Source is TextDrawable && item.Source.Object.Name == "Count" && item.Source.Object.Path.StartsWith(below, StringComparison.Ordinal))
                return item.Pixels;
        }
        return null;
    }
}
