/*
 * Checks what bursts, the hammer and the shifter do to a board or its reels. The path search gets
 * bare points; each of the other tests builds a TestBoard, calls its Logic and then reads the
 * squares or reel slots to see what changed. In a picture, spaces part the columns and slashes
 * part the rows.
 */
using System.Linq;
using Lumbrel.Data;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using BurstPoint = Lumbrel.Rules.LuGameLogic.BurstPoint;

namespace Lumbrel.Tests.Rules;

public sealed class FiringTests
{
    /// <summary>
    /// Steps go to side neighbours. (1,1) touches (0,0) only at a corner, so the way needs the
    /// waiting square (0,1).
    /// </summary>
    [TestCase("0,1 1,1", true, TestName = "A way through a square that waits")]
    [TestCase("1,1", false, TestName = "Walled off")]
    public void BlastsLookForAWay(string waiting, bool expected)
    {
        var pending = waiting.Split(' ').Select(square => new BurstPoint(new ZoPointInt3d(square[0] - '0', square[2] - '0', 0), 0f, null)).ToList();
        Assert.That(LuBurstFiring.FindPathHelper(new ZoPointInt3d(1, 1, 0), new ZoPointInt3d(0, 0, 0), [], pending), Is.EqualTo(expected));
    }

    [TestCase("* | G", "CombiningBursts", TestName = "Neighbouring bursts combine")]
    [TestCase("* G |", null, TestName = "A lone burst doesn't")]
    public void BurstsCombine(string picture, string? reason)
    {
        var board = new TestBoard(picture);
        var combined = board.Logic.TryToCombinePowerups(new ZoPointInt3d(0, 0, 0)) as LuMoveResultsStateEntry;
        Assert.That(combined?.Initiator.ToString(), Is.EqualTo(reason));
        // The neighbour at (1,0) must be used up exactly when the two combine.
        Assert.That(board.Board.GetGemAt(1, 0, 0) is null, Is.EqualTo(reason is not null));
    }

    [TestCase("s2", false, "s1", TestName = "One blow takes one hit")]
    [TestCase("s2", true, ".", TestName = "One blow takes all hits")]
    [TestCase("gR", false, ".", TestName = "A gem with the grass under it")]
    public void HammerStrikes(string square, bool takesAllHits, string expected)
    {
        using var _ = TestPackage.Switch(LuGameConfig.Instance.HammersFullyMatchMultiHit, takesAllHits);
        // The empty row is in the expected picture too, so a piece that moved into it would show.
        var board = new TestBoard(square + " / .");
        var position = ZoPointInt2d.Zero;
        Assert.That(board.Logic.IsHammerable(position));
        using var results = (LuMoveResultsStateEntry)board.Logic.UseHammer(position);
        Assert.That((results.Initiator, board.ToString()), Is.EqualTo((LuMoveResultsStateEntry.Reason.UsingHammer, expected + " / .")));
        // An emptied square gives null, which Is.Not.True accepts. A stone with a hit left must
        // keep neither mark.
        Assert.That(board.Board.GetGemAt(0, 0, 0)?.Pieces.Exists(piece => piece.HasTag(LuGemPiece.Tag.Damaged) || piece.HasTag(LuGemPiece.Tag.Hammered)), Is.Not.True);
    }

    [Test]
    public void ShifterSwapsReelGems()
    {
        var board = new TestBoard(".");
        board.PutOnReel('R', 1);
        board.PutOnReel('G', 4);
        string Reels() => string.Concat(Enumerable.Range(0, 7).Select(x => board.Logic.Reels.GetGemAt(x, 0, 0)?.GetPieceAt(0).DebugIdentifier[0] ?? '.'));
        Assert.That(board.Logic.UseShifter(new ZoPointInt2d(1, 0), new ZoPointInt2d(4, 0)).GetNumberOfResultingActions(), Is.EqualTo(2));
        Assert.That(Reels(), Is.EqualTo(".G..R.."));
        // Slot 0 is empty, so this swap only moves G from slot 1 to slot 0.
        board.Logic.UseShifter(new ZoPointInt2d(1, 0), new ZoPointInt2d(0, 0)).Dispose();
        Assert.That(Reels(), Is.EqualTo("G...R.."));
    }
}
