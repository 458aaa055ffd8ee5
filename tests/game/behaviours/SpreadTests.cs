/*
 * Checks how ice, vines and lava take over neighbouring squares when a turn ends. Most tests draw
 * a picture, call EndTurn and compare the board as text, and some first set SpreadSpeed or Paused
 * on a piece. One test steps through CheckPostMoveActions itself, because it has to change the
 * board between two stages of the same turn.
 */
using Lumbrel.Rules;

namespace Lumbrel.Tests.Behaviours;

/// <summary>Tests obstacles that grow between turns. Stones fill the board except for the squares needed in a test.</summary>
public sealed class SpreadTests
{
    /// <summary>
    /// The stones leave the growth one way to go, which makes the outcome certain without a fixed
    /// seed. The empty top row keeps the obstacles out of the row that the last case shows to be
    /// closed to growth.
    /// </summary>
    [TestCase(". . . / s iR G / s s s", ". . . / s iR iG / s s s", TestName = "Ice grows over a gem")]
    [TestCase(". . . / s iR . / s s s", ". . . / s iR i / s s s", TestName = "Ice grows into an empty square")]
    [TestCase(". . . / s vR G / s s s", ". . . / s vR vG / s s s", TestName = "Vines grow over a gem")]
    [TestCase(". . . / s vR . / s s s", ". . . / s vR . / s s s", TestName = "Vines need something to grow over")]
    [TestCase(". . . / s V G / s s s", ". . . / s V vG / s s s", TestName = "A vine maker grows vines")]
    [TestCase(". . . / s a G / s s s", ". . . / s a a / s s s", TestName = "Lava burns up a gem")]
    [TestCase(". . . / s i1R iG / s s s", ". . . / s i1R i1G / s s s", TestName = "Ice thickens thinner ice")]
    [TestCase(". . . / s I iG / s G s", ". . . / s I iG / s iG s", TestName = "A maker pushes ice into free neighbours")]
    [TestCase(". . . / s A G / s G s", ". . . / s A a / s a s", TestName = "A maker pushes lava into all neighbours at once")]
    [TestCase("G G G / s iR s / s s s", "G G G / s iR s / s s s", TestName = "Nothing grows into the top row")]
    public void ObstaclesGrow(string before, string after)
    {
        var board = new TestBoard(before);
        board.EndTurn();
        Assert.That(board.ToString(), Is.EqualTo(after));
    }

    [Test]
    public void ManyPiecesOfIceTakeOneSquareATurnAndAlwaysTheSameFromOneSeed()
    {
        const string Picture = ". . . . . / G iR G iR G / G G G G G / G iR G iR G / G G G G G";
        var first = new TestBoard(Picture, seed: 7);
        var second = new TestBoard(Picture, seed: 7);
        for (int turn = 1; turn <= 6; turn++)
        {
            first.EndTurn();
            second.EndTurn();
            // Splitting at 'i' gives one part more than there are pieces of ice. Four are drawn
            // and one is added a turn, so turn 1 expects 4 + 1 + 1 = 6 parts, however many pieces
            // could have grown.
            Assert.That(first.ToString().Split('i'), Has.Length.EqualTo(4 + turn + 1));
        }
        Assert.That(second.ToString(), Is.EqualTo(first.ToString()));
    }

    [Test]
    public void ASlowPieceGrowsEverySecondTurnAndAStruckOneWaits()
    {
        var board = new TestBoard(". . . . / s iR G G / s s s s");
        // At half speed two turns that count are needed for one square. The first gives 0.5, the
        // paused one adds nothing and just clears Paused, and the third reaches 1 and grows.
        board.PieceAt(1, 1).SpreadSpeed = 0.5f;
        board.EndTurn();
        Assert.That(board.ToString(), Is.EqualTo(". . . . / s iR G G / s s s s"));

        board.PieceAt(1, 1).Paused = true;
        board.EndTurn();
        Assert.That(board.PieceAt(1, 1).Paused, Is.False);
        Assert.That(board.ToString(), Is.EqualTo(". . . . / s iR G G / s s s s"));

        board.EndTurn();
        Assert.That(board.ToString(), Is.EqualTo(". . . . / s iR iG G / s s s s"));
    }

    /// <summary>The board drops after the chompers have acted, so a spreading obstacle may be gone before its own stage.</summary>
    [TestCase('i')]
    [TestCase('I')]
    [TestCase('a')]
    [TestCase('A')]
    public void WhatIsGoneBeforeItsStageDoesNotSpread(char obstacle)
    {
        var board = new TestBoard($". . . / s {obstacle} G / s s C");
        // The shot goes to a corner away from the picture, so that it starts the turn without
        // touching the obstacle.
        board.ShootOnly('P', 6, 7).Dispose();
        board.Logic.CheckPostMoveActions(out bool needsPieceDrop)?.Dispose();
        // The first call stops here to let the board drop. Removing the obstacle now and calling
        // again resumes the turn at the later stages, which must cope with the empty square.
        Assert.That(needsPieceDrop);
        board.Board.RemoveGemAt(1, 1, 0);
        board.Logic.CheckPostMoveActions(out _)?.Dispose();
        Assert.That(board.ToString(), Is.EqualTo(". . . / s . G / s s C"));
    }

    [Test]
    public void LavaTellsWhatItBurnsAndTakesALook()
    {
        var board = new TestBoard(". . . / s a Gl / s s s");
        var results = board.EndTurn();
        Assert.That(TestBoard.Tell(results[0]), Does.EndWith(
            "0 consumedByLava GreenNormal (2,1)\n0 consumedByLava Lock (2,1)\n0 spreadingLava Lava (2,1)"));
        var looks = LuTagSet.Of(LuGemPiece.Tag.SkinVariant1, LuGemPiece.Tag.SkinVariant2, LuGemPiece.Tag.SkinVariant3);
        // Which of the three looks the new lava gets is left open, but it must have exactly one.
        Assert.That(board.PieceAt(2, 1).GetAllTags().Intersect(looks).Count, Is.EqualTo(1));
    }
}
