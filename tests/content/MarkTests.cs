using System.Linq;
using Lumbrel.Presentation;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Lumbrel.Content.Tests;

/// <summary>Tests the marks on the squares of the shipped board.</summary>
public sealed class MarkTests : ShippedGameTest
{
    [SetUp]
    public void Start()
    {
        _game.BeginLevel("S20");
        _game.Spin();
    }

    /// <summary>Otherwise the player could ask for a move before the game gives one away.</summary>
    [Test]
    public void APossibleMoveSwellsOnlyOnceItIsShown()
    {
        Assert.That(Swell(), Is.Empty);
        _game.Wait(LuGameLogic.DefaultHintDuration);
        var target = ShippedGame.Logic.HintTarget;
        Assert.That(Swell(), Is.EqualTo(new[] { ShippedGame.View<LuBoardView>().GetSquareAnimator(target.X, target.Y, 0) }));
        _game.Wait(0.5f);
        Assert.That(FindSwollen(), Is.Empty);
    }

    /// <summary>The hinted square may still be lit from the drag when the next turn begins.</summary>
    [Test]
    public void AHintComesBackAfterADragWithoutAMove()
    {
        _game.Wait(LuGameLogic.DefaultHintDuration);
        var target = ShippedGame.Logic.HintTarget;
        var reel = ShippedGame.View<LuReelView>().Buttons[target.X].Object;
        _game.Test.PointAt(reel);
        _game.Test.SetPressed(true);
        _game.Step(2);
        _game.Test.PointAt(ShippedGame.FindButton(target).Object);
        _game.Step(2);
        _game.Test.PointAt(reel);
        _game.Test.SetPressed(false);
        _game.Wait(1f);
        Assert.That(ShippedGame.View<LuBoardView>().GetSquareAnimator(target.X, target.Y, 0).GetCurrentAnimationName(), Is.EqualTo("BeingHintedIdle"));
    }

    /// <summary>A mark is created one frame before its fade begins.</summary>
    [Test]
    public void MarksDontFlashBeforeTheyFadeIn()
    {
        var board = ShippedGame.View<LuBoardView>();
        var marks = new[] { board.AddBoardSquareHighlight(null, ZoPointInt2d.Zero), board.AddRedX(ZoPointInt2d.Zero), board.AddColumnHighlight(0) };
        Assert.That(marks.Select(static mark => mark?.Get<Picture>()?.Alpha), Is.All.Zero);
    }

    private LuBoardSquareAnimator[] Swell()
    {
        ShippedGame.View<LuBoardView>().SwellHint();
        _game.Step(4);
        return FindSwollen();
    }

    private static LuBoardSquareAnimator[] FindSwollen() =>
        [.. ShippedGame.View<LuBoardView>().Object.GetAll<LuBoardSquareAnimator>(below: true).Where(static square => square.Object.GetAll<Animator>(below: true).Any(static mark => mark.Transform.LocalScale.X > 1.1f))];
}
