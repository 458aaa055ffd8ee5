using System.Linq;
using Lumbrel.Flow;
using Lumbrel.Presentation;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Lumbrel.Content.Tests;

/// <summary>Tests the display of the shipped reels.</summary>
public sealed class ReelTests : ShippedGameTest
{
    [Test]
    public void AReelThatIsNotThereShowsNoSpring()
    {
        _game.BeginLevel("C02");
        var reels = ShippedGame.View<LuReelView>();
        for (int x = 0; x < reels.Dimensions.X; x++)
        {
            bool isMissing = ShippedGame.Logic.Reels.GetGemAt(x, 0, 0)?.IsTopmost(LuGemPiece.Tag.MissingReel) == true;
            var shown = reels.GetSquareAnimator(x, 0, 0).Object.GetAll<Picture>(below: true).Where(static picture => picture.Alpha > 0f && picture.Sprite is not null);
            Assert.That(shown.Select(static picture => picture.Object.Name).Intersect(["Face", "Pleats"]).Count(), Is.EqualTo(isMissing ? 0 : 2), $"reel {x}");
        }
    }

    [Test]
    public void AShotLetsTheSpringGo()
    {
        _game.BeginLevel("S12");
        _game.Spin();
        _game.PlayMove(new ZoRandomGenerator(1));
        _game.Wait(1f);
        var reels = ShippedGame.View<LuReelView>();
        var columns = Enumerable.Range(0, reels.Dimensions.X).ToLookup(static x => ShippedGame.Logic.Reels.GetGemAt(x, 0, 0) is null, x => reels.GetSpringControllerAt(x)!.Object.GetBelow<Body>()!.Position.Y);
        Assert.That(columns[true].Single(), Is.GreaterThan(columns[false].Max() + 0.05f));
    }

    [Test]
    public void AnEmptyReelIsCrossedOutAndCanBeMarked()
    {
        _game.BeginLevel("S12");
        var reels = ShippedGame.View<LuReelView>();
        _game.Click(ShippedGame.View<LuBoardView>().Buttons[0]);
        Assert.That(_game.State, Is.EqualTo(LuStateShowingBadMove.Name));
        Assert.That(reels.Object.GetAll<Picture>(below: true).Count(static picture => picture.Object.Name.StartsWith("RedX", StringComparison.Ordinal)), Is.EqualTo(1));
        Assert.That(reels.AddBoardSquareHighlight(null, new ZoPointInt2d(0, 0)), Is.Not.Null, "for the shifter");
    }
}
