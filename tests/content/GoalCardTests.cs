using Lumbrel.Flow;
using Lumbrel.Presentation;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Lumbrel.Content.Tests;

/// <summary>Tests the card of the next goal, which flies to the goal panel and becomes it.</summary>
public sealed class GoalCardTests : ShippedGameTest
{
    private const string Card = "Goal Flash/", Panel = "Hud/Frame/Top/Goals/List/";

    [TestCase(540, 960, false, 80)]
    [TestCase(1280, 720, false, 80)]
    [TestCase(540, 960, true, 22, TestName = "A press sends the card off")]
    public void CardBecomesThePanel(int width, int height, bool isPressed, int frames)
    {
        _game.Test.Resize(width, height);
        _game.BeginLevel("S12");
        ZoApplication.Instance.StateMachine.ProcessYieldInstruction(ZoStateYield.StartState(new LuStateShowingGoalStart(), dataForNextState: null));
        Assert.That(_game.Test.StepUntil(() => _game.State == LuStateShowingGoalStart.Name, atMost: 1), Is.True);

        Rect? last = null;
        int frame = 0;
        for (; _game.State == LuStateShowingGoalStart.Name; frame++)
        {
            Assert.That(FindNumber(Panel), Is.Null, $"the panel is empty in frame {frame}");
            last = FindNumber(Card) ?? last;
            if (isPressed && frame == 4)
                _game.Test.Tap(ShippedGame.View<LuBoardView>().Buttons[0].Object);
            _game.Test.Step();
        }
        Assert.That(frame, Is.EqualTo(frames).Within(3), "frames until the next move");
        Assert.That(FindNumber(Card), Is.Null);
        var (there, panel) = (last!.Value, FindNumber(Panel)!.Value);
        Assert.That(MathF.Abs(there.X - panel.X) + MathF.Abs(there.Y - panel.Y) + MathF.Abs(there.Height - panel.Height), Is.LessThan(12f), "pixels in the last frame of the flight");
    }

    [TestCase(540, 960)]
    [TestCase(1280, 720)]
    public void PressOnPauseCountsUnderTheCard(int width, int height)
    {
        _game.Test.Resize(width, height);
        _game.BeginLevel("S12");
        ZoApplication.Instance.StateMachine.ProcessYieldInstruction(ZoStateYield.StartState(new LuStateShowingGoalStart(), dataForNextState: null));
        _game.Wait(0.8f);
        Assert.That(_game.State, Is.EqualTo(LuStateShowingGoalStart.Name));
        _game.Click(ShippedGame.View<LuPuzzleHudView>().PauseButton);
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
