/*
 * Checks how gems fall and slide into empty squares, with the time and speed of their moves, and
 * how new ones enter at the top. Small pictures are walled in with steel by a helper, so the
 * expected list of moves holds only what happens in the picture. A line such as "0.1 moved (0,1)
 * (0,2)" gives the time, the square left and the square reached. The test of new gems uses a
 * loaded level with a fixed seed instead, because there gems must be able to enter.
 */
using System.Linq;
using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Tests.Rules;

/// <summary>Tests falls on boards of a few squares. The rest of the board is steel.</summary>
public sealed class DropTests
{
    /// <summary>
    /// The lower gem is listed first although both start at 0, as it makes room for the one above.
    /// In the case with two gaps, the first is filled from the left, so the second takes B from the
    /// right and not G, which is on its left.
    /// </summary>
    [TestCase("R / G / .", "0 moved (0,1) (0,2)\n0 moved (0,0) (0,1)", TestName = "A column starts to fall together")]
    [TestCase("R / . / .", "0 moved (0,0) (0,1)\n0.1 moved (0,1) (0,2)", TestName = "A gem falls square by square, faster and faster")]
    [TestCase("R / # / .", "0 moved (0,0) (0,2)", TestName = "A gem falls through a hole in one go")]
    [TestCase("R x G / x . x", "0 moved (0,0) (1,1)", TestName = "The first slide comes from the left")]
    [TestCase("x x G / x . x", "0 moved (2,0) (1,1)", TestName = "A slide from the right, where there is nothing on the left")]
    [TestCase("R x G x B / x . x . x", "0 moved (0,0) (1,1)\n0 moved (4,0) (3,1)", TestName = "The side changes after a slide")]
    [TestCase("x / . / .", "", TestName = "Steel keeps its place")]
    public void GemsFall(string picture, string expected)
    {
        var board = Wall(picture);
        Assert.That(TestBoard.Tell(board.Logic.DropPieces()), Is.EqualTo(expected));
    }

    [Test]
    public void SpeedGrowsWithTheFall()
    {
        using var drop = Wall("R / . / . / .").Logic.DropPieces();
        var moves = drop.GetResultingActions<LuMoveResultsGemGroupMoved>();
        // The fall is evenly accelerated: n squares take 0.1 * sqrt(n) seconds. Each speed is the
        // average over one square, so 1 / 10 gives the start of the second move at 0.1, and 1 /
        // 24.142136 more gives 0.14142136 for the third.
        Assert.That(moves.Select(move => move.Speed), Is.EqualTo(new[] { 10f, 24.142136f, 31.462645f }));
        Assert.That(moves.Select(move => move.DeltaTime), Is.EqualTo(new[] { 0f, 0.1f, 0.14142136f }));
    }

    [Test]
    public void NewGemsComeInFromAbove()
    {
        var game = new PlayedGame(PlayedGame.Load("Plain"), seed: 3).Logic;
        // Emptying the top three squares of one column calls for exactly three new gems there.
        for (int y = 0; y < 3; y++)
            game.Board.RemoveGemAt(2, y, 0);
        using var drop = game.DropPieces();
        var created = drop.GetResultingActions<LuMoveResultsGemPieceCreated>();
        Assert.That(created.Select(record => (record.InitialPosition, record.SourceMix!.Name, record.MakerPosition)),
            Is.All.EqualTo((new ZoPointInt3d(2, 0, 0), "Board", LuBoard.NoSquare)));
        // All three enter at the same square, 0.1 seconds apart, since one must move down before
        // the next has room.
        Assert.That(created.Select(record => record.DeltaTime), Is.EqualTo(new[] { 0f, 0.1f, 0.2f }).Within(1e-5));
        Assert.That(created.All(record => record.CreatedPiece.ShouldPresent && !record.CreatedPiece.HasTag(LuGemPiece.Tag.JustMade)));
        Assert.That(game.Board.GetGemAt(2, 2, 0), Is.SameAs(created[0].OwnerGroup), "the first one lies lowest");
    }

    /// <summary>Closes the rest of the board, so that no gem enters or slides away.</summary>
    private static TestBoard Wall(string picture)
    {
        // Fills the picture up to seven columns and eight rows: "R / . / ." becomes one open
        // column with six of steel beside it and five rows of steel below. The widest row sets the
        // padding, so rows must be equally long with single spaces between squares. More than
        // seven columns make Repeat throw.
        var rows = picture.Split('/').Select(row => row.Trim()).ToList();
        int columns = rows.Max(row => row.Split(' ').Length);
        string steel = string.Join(' ', Enumerable.Repeat("x", 7 - columns));
        while (rows.Count < 8)
            rows.Add(string.Join(' ', Enumerable.Repeat("x", columns)));
        return new TestBoard(string.Join('/', rows.Select(row => row + ' ' + steel)));
    }
}
