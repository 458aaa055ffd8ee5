/*
 * Checks how groups fall, by calling the rules on small boards and comparing the squares and
 * speeds that result. Two tests call OnSpaceBelow themselves and so supply the open space and the
 * table of speeds. The gem maker test leaves falling to DropPieces and passes the turns on to the
 * maker by hand.
 */
using Lumbrel.Data;
using Lumbrel.Rules;
using Zorlane.Engine.Config;
using Zorlane.Engine.Core;

namespace Lumbrel.Tests.Behaviours;

public sealed class FallTests
{
    [Test]
    public void AGroupFallsFasterAndFaster()
    {
        var board = new TestBoard("G / . / .");
        var group = board.Board.GetGemAt(0, 0, 0)!;
        float[,] speeds = new float[7, 8];
        var moved = (LuMoveResultsGemGroupMoved)group.OnSpaceBelow(board.Board, board.Logic, new(0, 0, 0), new(0, 1, 0), speeds, out float speed)!;
        // The numbers fit a squared speed that grows by 400 a square, with the move at the mean of
        // start and end: sqrt(400) = 20 and (0 + 20) / 2 = 10.
        Assert.That((moved.Speed, speed), Is.EqualTo((10f, 20f)));

        // Carries the end speed into the group's new square, so the next fall starts at 20:
        // sqrt(400 + 400) = 28.284271, and the mean is 24.142136.
        speeds[0, 1] = speed;
        moved = (LuMoveResultsGemGroupMoved)group.OnSpaceBelow(board.Board, board.Logic, new(0, 1, 0), new(0, 2, 0), speeds, out speed)!;
        Assert.That((moved.Speed, speed), Is.EqualTo((24.142136f, 28.284271f)).Within(0.00001f));
        Assert.That(board.ToString(), Is.EqualTo(". / . / G"));
    }

    [TestCase("", TestName = "A gem maker without delays")]
    [TestCase("2, 1", TestName = "A gem maker with a delay for each mix")]
    [TestCase("2", TestName = "A gem maker with too few delays")]
    [TestCase("1, 1, 1", TestName = "A gem maker with too many delays")]
    public void AGemMakerFillsItsColumnTurnByTurn(string delays)
    {
        var config = new LuConfigGemPiece(ZoValidityChecks.Default);
        config.Decode(ZoJsonNode.Parse($$"""{ "Prototype": "Maker", "MixNames": ["Gems", "Gems"], "GemMixDelays": [{{delays}}] }"""), ZoValueSource.AppBundle);
        var maker = new LuGemGroup { Pieces = { LuGemPiece.MakeFromConfig(config) } };
        var logic = new PlayedGame(TestLevel.Draw("."), seed: 1).Logic;
        logic.Board.InsertGemAt(maker, 2, 5, 0);
        for (int turn = 0; turn < 6; turn++)
        {
            // An emptied bottom square forces the maker to deliver again in each turn.
            logic.Board.RemoveGemAt(2, 7, 0);
            logic.DropPieces().Dispose();
            Assert.That((logic.Board.GetGemAt(2, 6, 0) is null, logic.Board.GetGemAt(2, 7, 0) is null), Is.EqualTo((false, false)), $"turn {turn}");
            maker.OnTurnElapsed(new ZoPointInt3d(2, 5, 0), logic.Board, logic)?.Dispose();
        }
    }

    [TestCase("#", TestName = "A gem falls through a hole")]
    [TestCase("#/#", TestName = "A gem falls through two holes")]
    public void HolesLetGemsPass(string holes)
    {
        var board = new TestBoard($"G/{holes}/.");
        // For "#/#" this is row 3, so the lower hole in row 2 must find the gem through the one
        // above.
        int below = holes.Split('/').Length + 1;
        var hole = new ZoPointInt3d(0, below - 1, 0);
        Assert.That(board.Board.GetGemAt(hole)!.OnFindOpenSquare(board.Board, hole), Is.EqualTo(new ZoPointInt3d(0, 0, 0)));
        board.Board.GetGemAt(hole)!.OnSpaceBelow(board.Board, board.Logic, hole, new(0, below, 0), new float[7, 8], out _);
        Assert.That(board.PieceAt(0, below).DebugIdentifier, Is.EqualTo("GreenNormal"));
    }
}
