using System.Linq;
using Lumbrel.Flow;
using Lumbrel.Presentation;
using Lumbrel.Tests.Presentation;
using Zorlane.Engine.Core;

namespace Lumbrel.Content.Tests;

/// <summary>Tests how the board changes when a goal is completed.</summary>
public sealed class LaterPagesTests : ShippedGameTest
{
    /// <summary>A wide window must not show the next board before it comes, or the old one when it is removed.</summary>
    [TestCase(540, 960)]
    [TestCase(1280, 720)]
    public void BoardSlidesAwayForTheNextOne(int width, int height)
    {
        _game.Test.Resize(width, height);
        _game.BeginLevel("C13");
        Apply("Second car", time: 0.9f, slide: new ZoPointInt2d(1, 0));
        _game.Test.Step(4);
        Assert.That(CountTrays(), Is.EqualTo(1), "at the start");
        _game.Test.Step(24);
        Assert.That(CountTrays(), Is.EqualTo(2), "in between");
        _game.Test.Step(26);
        Assert.That((CountTrays(), _game.State), Is.EqualTo((1, LuStateApplyingPatterns.Name)), "at the end");
        _game.Wait(3f);
        Assert.That(BoardDifferences.Find(ShippedGame.View<LuBoardView>(), ShippedGame.Logic.Board), Is.Empty);

        int CountTrays() => _game.Test.Drawn.Items.ToArray().Count(item => item.Source.Name == "Tray" && item.Pixels.X < width && item.Pixels.X + item.Pixels.Width > 0f);
    }

    [TestCase("M10", "Piers", 0.5f, TestName = "Changed squares turn over or away, and new pieces land")]
    [TestCase("S12", "Frost", 0.5f, TestName = "Ice covers gems whose squares don't turn")]
    [TestCase("M10", "Piers", 0f, TestName = "A pattern without a time is there at once")]
    public void OnlyWhatChangesMoves(string level, string pattern, float time)
    {
        _game.BeginLevel(level);
        var (view, board) = (ShippedGame.View<LuBoardView>(), ShippedGame.Logic.Board);
        var squares = view.Buttons.Select(static button => button.Object.Get<LuBoardButtonTraits>()!).Select(static place => new ZoPointInt3d(place.X, place.Y, 0)).ToList();
        var groups = squares.ToDictionary(static square => square, board.GetGemAt);
        var pieces = squares.ToDictionary(static square => square, square => board.GetGemAt(square)?.GetTopmostPiece());

        Apply(pattern, time);
        var (turned, landed) = (new HashSet<ZoPointInt3d>(), new HashSet<ZoPointInt3d>());
        for (int frame = 0; frame < 60; frame++)
        {
            _game.Test.Step();
            turned.UnionWith(squares.Where(HasTurned));
            landed.UnionWith(squares.Where(IsLanding));
        }
        Assert.That(turned, Is.EquivalentTo(squares.Where(square => time > 0f && board.GetGemAt(square) != groups[square])));
        Assert.That(landed, Is.EquivalentTo(squares.Where(square => time > 0f && board.GetGemAt(square)?.GetTopmostPiece() != pieces[square])));
        Assert.That(pieces.Values, Is.Not.EqualTo(squares.Select(square => board.GetGemAt(square)?.GetTopmostPiece())), "the pattern has been applied");
        _game.Wait(3f);
        Assert.That(BoardDifferences.Find(view, board), Is.Empty);

        // Squares that appear or disappear move another object than those that turn over.
        bool HasTurned(ZoPointInt3d square) =>
            view.GetSquareAnimator(square).TurnAnimator!.Transform is var turn && turn.LocalScale.X * turn.Children[0].LocalScale.X < 0.5f;

        bool IsLanding(ZoPointInt3d square) =>
            view.GetViewForPosition(square)?.GetViewForPieceIndex(0).PageAnimator is { IsAnimating: true } page && page.HasState(LuGemPiecePageAnimator.AnimationState.SettingUp);
    }

    /// <summary>A copy of the gem would cover the lock until it is removed.</summary>
    [Test]
    public void AGemIsSeenOnceBelowItsNewLock()
    {
        _game.BeginLevel("M14");
        Apply("Second door", time: 0.5f);
        _game.Test.Step();
        Assert.That(ShippedGame.View<LuBoardView>().FakeViews, Is.Empty);
    }

    private static void Apply(string pattern, float time, ZoPointInt2d slide = default)
    {
        var logic = ShippedGame.Logic;
        logic.QueuedPatterns_WaitForAction.Add(new(pattern, default, slide, logic.Board, time, EaseIn: false, EaseOut: false));
        ShippedGame.Request(new LuStateApplyingPatterns(), data: false);
    }
}
