/*
 * Tests the view of the board by itself: what is drawn where, and what changes when gems, marks
 * and rockets come and go. Before each test, MakeView builds a fresh view from BoardScreen. Most
 * tests then draw a small board as text, hand it to Render and read names, positions and states
 * back from the view. No rules run in the meantime except where ShowGameWithReels spins a real
 * game first.
 */
using System.Linq;
using System.Numerics;
using Lumbrel.Presentation;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Zorlane.Host;
using Projectile = Lumbrel.Rules.LuBoard.BurstDirection.ProjectileType;
using Prototype = Lumbrel.Data.LuDefinitionTableGems.Prototype;

namespace Lumbrel.Tests.Presentation;

public sealed class BoardViewTests : ViewTest
{
    private LuBoardView _view = null!;

    [SetUp]
    public void MakeView() => _view = BoardScreen.MakeBoard(Test);

    [Test]
    public void BoardIsShownLayerByLayer()
    {
        var game = new TestBoard("""
            R  iG #
            M  .  B
            """);
        // Grass goes four layers below the gem on the same square, so that two groups share it and
        // their order in the list can be checked.
        game.Board.InsertGemAt(MakeGroup(Prototype.Grass), new ZoPointInt3d(0, 0, -4));
        Render(game.Board);

        Assert.That(_view.GetGemsInSquare(0, 0).Select(entry => entry.View.Object.Name), Is.EqualTo(new[] { "Gem Group at Board: (0,0,-4)", "Gem Group at Board: (0,0,0)" }));
        // iG stands for one group of two pieces.
        Assert.That(_view.GetViewForPosition(1, 0, 0)!.GetNumberOfPieces(), Is.EqualTo(2));
        // Column 1 lies at 1 - 3 = -2, and the top row of eight at 3.5.
        Assert.That(_view.GetViewForPosition(1, 0, 0)!.Transform.Position, Is.EqualTo(new Vector3(-2, 3.5f, 0)));

        // Each level of a piece has 56 sorting orders, and a maker is one level higher.
        Assert.That((FrontOrder(0, 0, -4), FrontOrder(0, 0, 0), FrontOrder(0, 1, 0), FrontOrder(2, 1, 0)), Is.EqualTo((-5600, 0, 1400 + 7, 2 + 7)));
        // A hole and the maker's square hide their background, while an empty square shows it.
        Assert.That((Square(0, 0), Square(2, 0), Square(0, 1), Square(1, 1), Square(2, 1)), Is.EqualTo(("Visible", "Hidden", "Hidden", "Visible", "Visible")));
        Assert.That(_view.GetViewForGemPiece(game.Board.GetGemAt(1, 0, 0)!.GetPieceAt(1)), Is.SameAs(_view.GetViewForPosition(1, 0, 0)!.GetViewForPieceIndex(1)));
    }

    [Test]
    public void RenderingAgainLeavesNothingBehind()
    {
        var game = new TestBoard("R iG B / M . B");
        Render(game.Board);
        Step(2);
        int objects = Count(_view.Transform);
        // The four kinds of leftovers follow: a gem taken from its square, a gem in flight, a
        // rocket and a red X. Rendering has to replace the first and clear away the others to
        // reach the old count.
        _view.DetachGemAt(new ZoPointInt3d(0, 0, 0));
        _view.AddFakeGemView(_view.CreateFakeGemView(MakeGroup(Prototype.Ring), new ZoPointInt3d(1, 1, 0)));
        _view.SpawnRocket(5, Projectile.RocketUp);
        _view.AddRedX(new ZoPointInt2d(0, 0));
        Render(game.Board);
        Step(2);
        Assert.That((Count(_view.Transform), _view.GetRocket(5)), Is.EqualTo((objects, (LuRocketAnimator?)null)));

        static int Count(Transform it) => 1 + it.Children.Sum(Count);
    }

    [Test]
    public void CopyKeepsThePictureOfABoardThatGoesOn()
    {
        var reels = ShowGameWithReels();
        // The pictures have to come to rest first, because a frame passes between the two
        // descriptions and a running animation would make them differ.
        Step(60);
        foreach (var view in (LuBoardView[])[_view, reels])
        {
            string before = Describe(view.Object);
            var copy = Test.Host.Scenes.Copy(view.Object).Get<LuBoardView>()!;
            copy.ClearFakeViews();
            // Empties the source after it was copied. If the copy shared its gems with the source,
            // they would vanish from its picture as well.
            view.RenderBoard(new LuBoard(7, view.Dimensions.Y), default);
            // Switching the copy off and on must not set its animations back to their beginning.
            copy.Object.Active = false;
            copy.Object.Active = true;
            Step();
            Assert.That(Describe(copy.Object), Is.EqualTo(before));
            copy.Object.Destroy();
        }
    }

    [Test]
    public void FrameAtRestAllocatesNothing()
    {
        ShowGameWithReels();
        // Whatever the first frames allocate is over by then; the difference covers a single quiet
        // frame on this thread.
        Step(200);
        long before = GC.GetAllocatedBytesForCurrentThread();
        Test.Host.Step(Frame);
        Assert.That(GC.GetAllocatedBytesForCurrentThread() - before, Is.Zero);
    }

    // The distance from one row to the next is −1.
    [TestCase(0, 0, 0, 0, "0 0", "0 0")]
    [TestCase(1, 1, 1, 0, "0 0.5", "0 0.5")]
    [TestCase(1, 0, 0, 0, "-0.5 0", "-0.5 0")]
    [TestCase(0, 0, 0, 2, "0 -1", "0 1", TestName = "The reels move up to the last row")]
    public void WhatThereIsOfTheBoardLiesInTheMiddle(int left, int right, int top, int bottom, string expected, string expectedReels)
    {
        // Marks the given numbers of columns and rows at the edges as holes, and leaves the
        // squares between them empty.
        var rows = Enumerable.Range(0, 8).Select(y => string.Join(' ', Enumerable.Range(0, 7).Select(x => x < left || x > 6 - right || y < top || y > 7 - bottom ? "#" : ".")));
        var board = new TestBoard(string.Join('/', rows)).Board;
        _view.MeasureMissingSquares(board, out int missingLeft, out int missingRight, out int missingTop, out int missingBottom);
        Assert.That((missingLeft, missingRight, missingTop, missingBottom), Is.EqualTo((left, right, top, bottom)));
        // The board moves by half the difference of the missing edges: two rows missing at the
        // bottom give (0 - 2) / 2 = -1. The reels follow the last row that is left, two units
        // higher, and end at -1 + 2 = 1.
        var centering = _view.CalculateCentering(board, autoCenter: true, default, out var reelCentering);
        Assert.That((Describe(centering), Describe(reelCentering)), Is.EqualTo((expected, expectedReels)));

        // Without automatic centring the given offset is used as it is, and the reels take over
        // its sideways part only.
        Assert.That(_view.CalculateCentering(board, autoCenter: false, new Vector3(1.5f, -2, 0), out reelCentering), Is.EqualTo(new Vector3(1.5f, -2, 0)));
        Assert.That(reelCentering, Is.EqualTo(new Vector3(1.5f, 0, 0)));

        // Adding 0 turns a negative zero into a plain one, which would otherwise be written as
        // "-0" and fail the comparison.
        static string Describe(Vector3 v) => FormattableString.Invariant($"{v.X + 0f} {v.Y + 0f}");
    }

    [Test]
    public void GemsComeAndGo()
    {
        Render(new TestBoard("R # M").Board);
        var (first, second) = (new ZoPointInt3d(0, 0, 0), new ZoPointInt3d(1, 0, 0));
        var (stone, ring) = (MakeGroup(Prototype.Stone), MakeGroup(Prototype.Ring));
        _view.AddGem(stone, second);
        Assert.That((_view.HasGemAt(second, stone), _view.HasGemAt(second, ring), Square(1, 0)), Is.EqualTo((true, false, "Visible")));

        var view = _view.GetViewForGem(stone)!;
        // A detached gem keeps its place on the screen though it has no parent any more, and its
        // name shows that it belongs to no square.
        _view.DetachGem(stone);
        Assert.That((view.Transform.Parent, view.Transform.Position, view.Object.Name), Is.EqualTo(((Transform?)null, _view.GetAlignerForPoint(second), "Gem Group at FakeBoard: (-1,-1,0)")));
        // Puts the same view onto a square that is taken. It has to replace the red gem there, and
        // the square it came from stays empty.
        _view.InsertGemAt(first, stone, view);
        Assert.That((_view.GetGemsInSquare(0, 0).Single().View, _view.GetGemsInSquare(1, 0)), Is.EqualTo((view, new List<LuBoardView.GemViewWithZ>())));

        _view.AddGem(MakeGroup(Prototype.Maker), first);
        Assert.That((view.Object.ActiveInTree, Square(0, 0)), Is.EqualTo((false, "Hidden")), "the one that was there went back to the pool");
        _view.RemoveGemAt(first);
        Assert.That((_view.GetViewForPosition(first), Square(0, 0)), Is.EqualTo(((LuGemGroupView?)null, "Visible")));
    }

    [Test]
    public void ButtonsEndWhereTheBoardEnds()
    {
        // Column 0 is missing from top to bottom and so lies outside the board. The hole at (1, 3)
        // has squares above and below it.
        Render(new TestBoard(string.Join('/', Enumerable.Repeat("# R . . . . .", 3).Append("# # . . . . .").Concat(Enumerable.Repeat("# . . . . . .", 4)))).Board);
        Assert.That(_view.Buttons, Has.Count.EqualTo(56));
        Assert.That((IsOn(0, 0), IsOn(1, 0), IsOn(1, 3)), Is.EqualTo((false, true, true)), "a hole in the board keeps its button");

        // The buttons are listed column by column with eight to a column, so (1, 3) is number 11.
        bool IsOn(int x, int y) => _view.Buttons[8 * x + y].Object.Active;
    }

    /// <summary>
    /// An offset may reach 0.25 on each axis. At (0.4, 0.1) the gem in column 2, row 1 goes too far
    /// to the right and is held at 0.25, and it pushes the gems to the right, above and between
    /// them. Up is positive, so the row above is row 0. At (0.2, 0.2) nothing is touched.
    /// </summary>
    [TestCase(0.4f, 0.1f, "3 1 1, 3 0 1, 2 0 1", 0.25f, 0.1f)]
    [TestCase(-0.4f, -0.3f, "1 1 1, 1 2 1, 2 2 1", -0.25f, -0.25f)]
    [TestCase(0.2f, 0.2f, "", 0.2f, 0.2f)]
    public void PushedGemPushesTheNextOnesAndIsHeld(float x, float y, string pushed, float heldX, float heldY)
    {
        Render(new TestBoard("R R R R / R R R R / R R R R").Board);
        var body = _view.GetViewForPosition(2, 1, 0)!.BurstPhysics!;
        body.Transform.LocalPosition = new Vector3(x, y, 0);
        body.Velocity = new Vector2(4, 0);
        _view.PassPushesOn();
        var moved = new List<string>();
        for (int row = 0; row < 3; row++)
        {
            for (int column = 0; column < 4; column++)
            {
                // Collects the other gems that have got a velocity, as column, row and the size of
                // their sideways speed; the direction is not part of the comparison.
                if (_view.GetViewForPosition(column, row, 0)!.BurstPhysics is { } other && other != body && other.Velocity != default)
                    moved.Add($"{column} {row} {MathF.Abs(other.Velocity.X)}");
            }
        }
        // Without RemoveEmptyEntries an empty list of pushed gems would be split into one empty
        // entry.
        Assert.That(moved, Is.EquivalentTo(pushed.Split(", ", StringSplitOptions.RemoveEmptyEntries)));
        Assert.That(body.Transform.LocalPosition, Is.EqualTo(new Vector3(heldX, heldY, 0)).Using<Vector3>((a, b) => Vector3.Distance(a, b) < 1e-5f));
        Assert.That(body.Velocity.X, Is.EqualTo(pushed == "" ? 4f : 0f));

        // Sixty frames are enough for the gem to swing back, and it must then lie exactly on its
        // square and be asleep.
        Step(60);
        Assert.That((body.IsAsleep, body.Transform.LocalPosition), Is.EqualTo((true, Vector3.Zero)));
    }

    [Test]
    public void MarksStandOnTheirSquares()
    {
        Render(new TestBoard("G R").Board);
        var green = _view.AddBoardSquareHighlight(MakeGroup(Prototype.GreenNormal), new ZoPointInt2d(3, 4));
        // Column 3 is the middle one, and row 4 lies at 3.5 - 4 = -0.5.
        Assert.That(green!.Transform.Position, Is.EqualTo(new Vector3(0, -0.5f, 0)));
        Assert.That(_view.AddColumnHighlight(0)!.Transform.Position, Is.EqualTo(new Vector3(-3, 0, 0)), "the middle of the column");
        Assert.That(_view.AddBoardSquareHighlight(MakeGroup(Prototype.BlueNormal), new ZoPointInt2d(3, 4)), Is.Null, "there is no mark for blue gems");
    }

    [Test]
    public void RocketsAreKnownByTheirNumbers()
    {
        Render(new TestBoard("G R").Board);
        var rocket = _view.SpawnRocket(7, Projectile.RocketLeft)!;
        _view.SpawnRocket(8, Projectile.RocketUp);
        // A projectile that is not a rocket gets no view, and its number stays unknown.
        Assert.That((_view.SpawnRocket(9, Projectile.Other), _view.GetRocket(7), _view.GetRocket(9)), Is.EqualTo(((LuRocketAnimator?)null, rocket, (LuRocketAnimator?)null)));
        // The slider is set going so that the next check can show that destroying the rocket stops
        // it, too.
        rocket.MasterSlider.SlideTo(9, 0);
        _view.DestroyRocket(7);
        Assert.That((_view.GetRocket(7), rocket.MasterSlider.IsSliding(), rocket.Object.ActiveInTree), Is.EqualTo(((LuRocketAnimator?)null, false, false)));
        _view.DestroyAllRockets();
        Assert.That(_view.GetRocket(8), Is.Null);
    }

    [Test]
    public void SquareShowsTheHintAndFadesInItsTime()
    {
        Render(new TestBoard("G R").Board);
        var square = _view.GetSquareAnimator(0, 0, 0);
        square.SetHintColor(MakeGroup(Prototype.RedNormal), useTappingHandInstead: false);
        Assert.That(square.Transform.Children.Select(child => child.Object.Active), Is.EqualTo(new[] { true, false, true }));
        square.SetFadeDuration(0.25f);
        Assert.That(square.GetStateLength(LuBoardSquareAnimator.AnimationState.FadingIn), Is.EqualTo(0.25f));
        // A duration of 0 must not keep the state waiting: it has to be over after one frame at
        // the latest.
        square.SetFadeDuration(0f);
        Assert.That(Await(square.StartState(LuBoardSquareAnimator.AnimationState.FadingOut, 0f)), Is.LessThanOrEqualTo(1));
    }

    /// <summary>
    /// Shows a real game after its first spin, on the view of the test and on new reels. The fixed
    /// seed gives the same gems in each run.
    /// </summary>
    private LuReelView ShowGameWithReels()
    {
        var reels = BoardScreen.MakeReels(Test);
        var game = new PlayedGame(PlayedGame.Load("Plain"), seed: 1);
        game.Turns.Spin();
        Render(game.Logic.Board);
        reels.RenderBoard(game.Logic.Reels, default);
        return reels;
    }

    private void Render(LuBoard board) => _view.RenderBoard(board, default);

    private string? Square(int x, int y) => _view.GetSquareAnimator(x, y, 0).GetCurrentAnimationName();

    /// <summary>
    /// Gives the sorting order of the frontmost visual of the group's first piece. The square must
    /// hold a gem in that layer.
    /// </summary>
    private int FrontOrder(int x, int y, int z) => _view.GetViewForPosition(x, y, z)!.GetViewForPieceIndex(0).GroupedVisuals[^1].Order;
}
