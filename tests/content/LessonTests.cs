using System.Linq;
using System.Numerics;
using Lumbrel.Flow;
using Lumbrel.Presentation;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Lumbrel.Content.Tests;

/// <summary>Checks that the first level teaches through the player's actions and teaches nothing twice.</summary>
public sealed class LessonTests : ShippedGameTest
{
    [Test]
    public void FirstLevelShowsSpinShotAndFuseOnce()
    {
        Assert.That(Play(), Is.EqualTo(new[] { "Press SPIN", "Tap here", "Seven or", "" }));
        Assert.That(Play(), Is.All.Empty);
    }

    [Test]
    public void FirstShotOfANewPlayerTakesTwentyStars()
    {
        _game.BeginLevel("S01");
        _game.Spin();
        Assert.That(ShippedGame.FindMoves(), Is.EqualTo(new[] { new ZoPointInt2d(3, 3) }));
        _game.Click(ShippedGame.View<LuReelView>().Buttons[0]); // a press on the wrong reel costs no time
        _game.PlayMove(new ZoRandomGenerator(1));
        Assert.That(ShippedGame.Logic.LevelDefinition.GetNamedEvent(ShippedGame.Logic.GoalEventName)!.GetCondition(0).GetProgress(), Is.EqualTo(20f));
        Assert.That(ShippedGame.FindMoves(), Has.Count.GreaterThan(1));
    }

    /// <summary>The finger may stray from the reel's column.</summary>
    [TestCase(3, 4, "Seven or")]
    [TestCase(0, 3, "Tap here")]
    public void FirstShotCanOnlyBeDraggedFromItsReel(int reel, int column, string said)
    {
        _game.BeginLevel("S01");
        _game.Spin();
        _game.Test.PointAt(ShippedGame.View<LuReelView>().Buttons[reel].Object);
        _game.Test.SetPressed(true);
        _game.Step();
        _game.Test.PointAt(ShippedGame.FindButton(new(column, 3)).Object);
        _game.Step();
        _game.Test.SetPressed(false);
        _game.Wait(4f);
        Assert.That((Read(), ShippedGame.Logic.Reels.GetGemAt(reel, 0, 0) is null), Is.EqualTo((said, said == "Seven or")));
    }

    [Test]
    public void BubbleStandsBesideWhatItPointsAtWhenTheWindowChanges()
    {
        _game.BeginLevel("S01");
        _game.Spin();
        var bubble = ShippedGame.View<LuTutorialBubbleManager>().Object.GetAll<LuTutorialBubble>(below: true).Single();
        var marked = ShippedGame.View<LuBoardView>().GetAlignerForPoint(new ZoPointInt2d(3, 3));
        Span<Vector3> corners = stackalloc Vector3[4];
        foreach (var (width, height, tailAt) in ((int, int, int)[])[(1280, 720, 0), (540, 960, 1), (1920, 1080, 0)])
        {
            _game.Test.Resize(width, height);
            _game.Step();
            bubble.BubbleRect.GetCorners(corners);
            var tail = Find("Tail");
            var edge = (corners[tailAt] + corners[tailAt + 1]) / 2f;
            Assert.That(Find("Hand"), Is.EqualTo(marked), $"{width}x{height}");
            Assert.That((tail - edge).Length(), Is.LessThan(0.01f), $"the tail faces the square in {width}x{height}");
            Assert.That(corners[0].X > 3.5f || corners[1].Y < marked.Y - 1.5f, Is.True, $"the marked squares can be seen in {width}x{height}");
        }

        Vector3 Find(string name) => bubble.Object.GetAll<Transform>(below: true).Single(part => part.Object.Name == name).Position;
    }

    /// <summary>Where the window ends beside the button, the hand comes from the left.</summary>
    [TestCase(540, 960, false)]
    [TestCase(1280, 720, false)]
    [TestCase(1280, 800, true)]
    [TestCase(1024, 768, true)]
    public void HandAndTheSpinButtonsWordAndCountAreVisible(int width, int height, bool isLeft)
    {
        _game.Test.Resize(width, height);
        _game.BeginLevel("S01");
        _game.Wait(1f);
        var (hand, button, count) = (_game.Test.FindDrawn("Hand/Tip/Art")!.Value, _game.Test.FindDrawn("Spin/Body/Face")!.Value, _game.Test.FindDrawn("Count/Badge")!.Value);
        float tip = isLeft ? hand.X + hand.Width : hand.X;
        Assert.That(tip, isLeft ? Is.InRange(button.X, button.X + 0.15f * button.Width) : Is.InRange(count.X + 0.8f * count.Width, button.X + button.Width));
        Assert.That((hand.X >= 0f, hand.X + hand.Width <= width), Is.EqualTo((true, true)));
    }

    [Test]
    public void PiecesOfALaterPageAreExplainedOnce()
    {
        var choices = new ZoRandomGenerator(1);
        string[] said = new string[4];
        for (int match = 0; match < 2; match++)
        {
            _game.BeginLevel("S13");
            _game.MeetGoal();
            said[match * 2] = Read();
            _game.PlayMove(choices);
            _game.Wait(1f);
            said[match * 2 + 1] = Read();
            _game.FinishMatch();
        }
        Assert.That(said, Is.EqualTo(new[] { "Shoot a", "", "", "" }));
    }

    /// <summary>An explanation may cover the board, but not the offer of a spin, and only until the player acts or needs a hint.</summary>
    [TestCase("a refused shot")]
    [TestCase("a hint")]
    [TestCase("a spin")]
    public void ExplanationGivesWayTo(string what)
    {
        _game.BeginLevel("S13");
        _game.MeetGoal();
        _game.Test.Resize(1280, 720);
        ShippedGame.Logic.Board.AddScore(10000, LuBoard.ScoreCategory.PlayGems);
        var hud = ShippedGame.View<LuPuzzleHudView>();
        hud.EnablePayForSpinsUI(doShow: true, spinCost: 0, canAffordSpin: true).Dispose();
        _game.Wait(1f);
        var offer = _game.Test.FindDrawn("Offer/Ticket")!.Value;
        Assert.That(_game.Test.FindDrawn("Second/Look")!.Value.Y, Is.GreaterThan(offer.Y + offer.Height));
        if (what == "a refused shot")
            _game.Click(ShippedGame.View<LuBoardView>().Buttons.First(static button => button.Object.Get<LuBoardButtonTraits>() is { } place && ShippedGame.Logic.GetMoveType(new(place.X, place.Y)) == LuGameLogic.MoveType.Illegal));
        else if (what == "a spin")
            _game.Click(hud.PayForSpinsButton);
        else
            _game.Wait(LuGameLogic.DefaultHintDuration);
        _game.Wait(0.5f);
        Assert.That(Read(), Is.Empty);
    }

    /// <summary>In a tall window an explanation lies on the board.</summary>
    [TestCase(1f, false, TestName = "A press on an explanation hits nothing behind it")]
    [TestCase(1f, false, 0, TestName = "A press on an explanation puts it away wherever it ends")]
    [TestCase(0f, true, TestName = "A press that began before the explanation came ends on its square")]
    public void PressWhereAnExplanationLies(float later, bool shoots, int? lastRow = null)
    {
        _game.BeginLevel("S13");
        _game.MeetGoal();
        _game.Wait(later);
        var text = ShippedGame.View<LuTutorialBubbleManager>().Object.GetAll<LuTutorialBubble>(below: true).Single().BubbleRect;
        var hidden = ShippedGame.FindMoves().First(move => MathF.Abs(ShippedGame.FindButton(move).Object.Transform.Position.Y - text.Position.Y) < text.Size.Y / 2f);
        _game.Test.PointAt(ShippedGame.FindButton(hidden).Object);
        _game.Test.SetPressed(true);
        _game.Wait(0.6f);
        _game.Test.PointAt(ShippedGame.FindButton(hidden with { Y = lastRow ?? hidden.Y }).Object);
        _game.Test.SetPressed(false);
        _game.Wait(1f);
        Assert.That((Read(), ShippedGame.Logic.Reels.GetGemAt(hidden.X, 0, 0) is null), Is.EqualTo(("", shoots)));
    }

    [Test]
    public void ExplanationTurnsBackWhereAnEarlyShotMeetsIt()
    {
        _game.BeginLevel("S13");
        _game.MeetGoal();
        _game.Step();
        _game.BeginMove(new ZoRandomGenerator(1));
        for (int frame = 0; frame < 10; frame++)
        {
            Assert.That(_game.Test.FindDrawn("Second/Look") is { X: < 200f }, Is.False, $"it jumps to its place in frame {frame}");
            _game.Step();
        }
        Assert.That(Read(), Is.Empty);
    }

    /// <summary>Neither the bubble nor the dark background of the ending may stay over the menu.</summary>
    [Test]
    public void NothingStaysWhenALessonIsGivenUp()
    {
        _game.BeginLevel("S01");
        Assert.That(Read(), Is.EqualTo("Press SPIN"));
        _game.Go(new LuStateVictoryCelebrationStart(), until: "LuStateShowingFinalTally");
        Assert.That(Read(), Is.Empty);
        _game.FinishMatch();
        Assert.That(ShippedGame.View<LuPuzzleHudView>().BoostAnimator.Object.GetAll<Picture>(below: true), Is.Empty);
    }

    /// <summary>
    /// Returns the first words of each bubble: before the first spin, before the first shot, when the dynamite is there, and
    /// after it.
    /// </summary>
    private string[] Play()
    {
        _game.BeginLevel("S01");
        var middle = ShippedGame.FindButton(new(3, 3));
        string beforeSpin = Read();
        _game.Spin();
        string beforeShot = Read();
        _game.Wait(LuGameLogic.DefaultHintDuration + 1f);
        bool isHinted = ShippedGame.View<LuBoardView>().Object.GetAll<LuBoardSquareAnimator>(below: true).Any(static square => square.GetCurrentAnimationName() is nameof(LuBoardSquareAnimator.AnimationState.BeingHintedIdle));
        Assert.That(isHinted && beforeShot.Length > 0, Is.False, "a hint doesn't interrupt the lesson");
        _game.Click(middle, next: LuStateWaitingForAction.Name);
        string beforeFuse = Read();
        _game.Click(middle, next: LuStateWaitingForAction.Name);
        return [beforeSpin, beforeShot, beforeFuse, Read()];
    }

    private static string Read()
    {
        var bubble = ShippedGame.View<LuTutorialBubbleManager>().Object.GetAll<LuTutorialBubble>(below: true).LastOrDefault();
        return bubble is null ? "" : string.Join(' ', bubble.MainText.Text.Split(' ').Take(2)).TrimEnd(':', '!');
    }
}
