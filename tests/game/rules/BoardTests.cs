/*
 * Checks the queries of the game board: stacked layers, the upper edge, orders for new gems,
 * connected gems and the value of bursts. Most boards are drawn as text, with spaces between
 * squares and slashes between rows, so the expected numbers can be counted in the picture. Columns
 * and rows start at 0 in the upper left corner, and a third coordinate gives the layer. Layer
 * tests work on a bare board without rules, while burst tests also pass the board's logic.
 */
using System.Linq;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Prototype = Lumbrel.Data.LuDefinitionTableGems.Prototype;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Tests.Rules;

public sealed class BoardTests
{
    [Test]
    public void LayersStaySorted()
    {
        var board = new LuBoard(2, 2);
        var gem = new LuGemGroup();
        // The layers go in out of order, and the same gem goes in twice at layer 0, yet the list
        // must come back ascending and without a duplicate. Column 2 lies outside a board of two,
        // so that insert is ignored without an exception.
        board.InsertGemAt(gem, 1, 1, 0);
        board.InsertGemAt(new LuGemGroup(), 1, 1, -6);
        board.InsertGemAt(new LuGemGroup(), 1, 1, -2);
        board.InsertGemAt(gem, 1, 1, 0);
        board.InsertGemAt(gem, 2, 0, 0);
        Assert.That(board.GetOccupiedZs(1, 1), Is.EqualTo(new[] { -6, -2, 0 }));
        Assert.That(board.GetGemAt(1, 1, 0), Is.SameAs(gem));

        var other = new LuGemGroup();
        // Inserting into an occupied layer replaces the gem there, so the old one can no longer be
        // found.
        board.InsertGemAt(other, 1, 1, 0);
        board.RemoveGemAt(1, 1, -2);
        Assert.That(board.GetGemsInSquare(1, 1).Select(entry => entry.Gem).Last(), Is.SameAs(other));
        Assert.That((board.FindGem(gem), board.GetMinimumZ(), board.GetGemAt(2, 0, 0)), Is.EqualTo((LuBoard.NoSquare, -6, (LuGemGroup?)null)));
    }

    /// <summary>
    /// A square is on the edge if the square above it, straight or diagonally, is a hole, or if it
    /// lies in the top row; holes themselves never are. With holes at (3,0) and (3,1), square (2,1)
    /// counts through its upper right neighbour and (3,2) through the one straight above. The side
    /// walls do not count: (0,1) is no edge on a full board.
    /// </summary>
    [TestCase("", "1111111 0000000 0000000 0000000", TestName = "A full board")]
    [TestCase(". . . # / . . . #", "1110111 0010100 0011100 0000000", TestName = "A notch of two squares")]
    [TestCase("# # # # # # #", "0000000 1111111 0000000 0000000", TestName = "A missing row")]
    public void UpperEdgeFollowsTheShape(string holes, string expected)
    {
        var board = new TestBoard(holes.Length > 0 ? holes : ".").Board;
        var rows = Enumerable.Range(0, 4).Select(y =>
            string.Concat(Enumerable.Range(0, 7).Select(x => board.IsTopmostRow(new ZoPointInt3d(x, y, 0)) ? '1' : '0')));
        Assert.That(string.Join(' ', rows), Is.EqualTo(expected));
    }

    [Test]
    public void OrdersFromTheSameMixesShareAForm()
    {
        var board = new LuBoard(7, 8);
        board.OrderGem(new ZoPointInt3d(0, 0, 0), LuBoard.NoSquare, ["A", "B"]);
        board.OrderGem(new ZoPointInt3d(1, 0, 0), LuBoard.NoSquare, ["A", "B"]);
        board.OrderGem(new ZoPointInt3d(2, 0, 0), LuBoard.NoSquare, ["B", "A"]);
        // The first two orders name the same mixes in the same order and share a form with two
        // positions. The third reverses the names and gets its own.
        Assert.That(board.GetGemOrders().Select(order => order.Form.Positions.Count), Is.EqualTo(new[] { 2, 1 }));
        Assert.That((board.HasOrderFor(new ZoPointInt3d(2, 0, 0)), board.HasOrderFor(new ZoPointInt3d(2, 0, -1))), Is.EqualTo((true, false)));

        // The gem is added to the form and never placed on the board, which is otherwise empty, so
        // the count of 1 comes from the order.
        board.GetGemOrders()[1].Form.AddGem(new LuGemGroup { Pieces = { TestBoard.MakePiece('R') } }, null);
        Assert.That(board.CountGemGroups(LuGemFilter.RequireTag(Tag.Red), onlyGemLevel: true), Is.EqualTo(1), "a gem that is made counts already");
    }

    /// <summary>
    /// A limit of 0 means no limit and finds all six red gems that touch side by side; 3 stops the
    /// search early.
    /// </summary>
    [TestCase(0, 6)]
    [TestCase(3, 3)]
    public void ConnectedGemsAreFoundUpToALimit(int limit, int expected)
    {
        var board = new TestBoard("R R G / G R s / R R R").Board;
        var found = board.CountContiguousGems(new ZoPointInt3d(0, 0, 0), LuGemFilter.RequireTag(Tag.Red), null, limit);
        Assert.That(found, Has.Count.EqualTo(expected));
    }

    /// <summary>
    /// In the first case the squares marked s at 0 and 4 count and the R squares do not; the s at 5
    /// lies behind the one at 4 and is not reached. In the second the three s around the middle
    /// count.
    /// </summary>
    [TestCase("s R R R s s x", "HBurst", 2, 0, 2, TestName = "A rocket counts up to what blocks it, on both sides")]
    [TestCase("s R s / R R R / s R R", "ABurst", 1, 1, 3, TestName = "A dynamite counts what is around it")]
    [TestCase("R / R / R / tR / R", "VBurst", 0, 4, 3, TestName = "From a bare square, squares beyond a tile count")]
    [TestCase("h / . / R / s / R", "VBurst", 1, 7, 0, TestName = "Nothing to hit")]
    public void BurstsCountUsefulSquares(string picture, string type, int x, int y, int expected)
    {
        var board = new TestBoard(picture);
        Assert.That(board.Board.CountBurstViability(new ZoPointInt3d(x, y, 0), Enum.Parse<Prototype>(type), board.Logic), Is.EqualTo(expected));
    }

    [Test]
    public void BurstsArePlacedApartWhereTheyAreOfUse()
    {
        var board = new TestBoard(string.Join('/', Enumerable.Repeat("R s R R R s R", 8)));
        var options = board.Board.GenerateBurstPlacementOptions([Prototype.HBurst, Prototype.ABurst], board.Logic, allowSwappableRockets: true);
        // Needed because All is true for an empty list.
        Assert.That(options, Is.Not.Empty);
        // The squares come in the order of the requested bursts. Column 3 is ruled out for the
        // second, the ABurst, since columns 2 to 4 around it hold nothing but R and it would hit
        // nothing of use.
        Assert.That(options.All(squares => Math.Abs(squares[0].X - squares[1].X) > 1 && squares[1].X != 3));
    }
}
