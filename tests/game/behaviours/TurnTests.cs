/*
 * Checks the pieces that act by themselves when a turn ends. The tests draw a picture, set timers
 * such as TimeUntilAction and ResetTime where they matter, and call EndTurn once for each turn.
 * They then compare the board, the timers or the told results. In these timers 0 means due in the
 * coming turn, and -1 marks a frog maker that waits for its frog.
 */
using Zorlane.Engine.Core;

namespace Lumbrel.Tests.Behaviours;

/// <summary>Tests the actions of frogs, chompers, makers and rockets between turns.</summary>
public sealed class TurnTests
{
    /// <summary>
    /// Row 0 is the top, so a frog moves towards smaller y. In the fourth case the upper frog has
    /// to leave first, or its square would still be taken when the lower one hops.
    /// </summary>
    [TestCase("G / R / fB", "G / fR / B", TestName = "A frog hops onto the next gem")]
    [TestCase("G / - / x / # / fB", "fG / - / x / # / B", TestName = "It hops over power-ups, steel and holes")]
    [TestCase("G / s / fB", "G / fs / B", TestName = "It sits on stones")]
    [TestCase("fG / fR / B", "fG / R / B", TestName = "The first leaves over the top and the next follows")]
    [TestCase("G / . / fB", "fG / . / B", TestName = "Empty squares don't carry it")]
    public void FrogsHop(string before, string after)
    {
        var board = new TestBoard(before);
        board.EndTurn();
        Assert.That(board.ToString(), Is.EqualTo(after));
    }

    [Test]
    public void AFrogMakerWaitsForItsFrogAndThenCountsAnew()
    {
        var board = new TestBoard("G / fR / GF");
        var maker = board.PieceAt(0, 2, -1);
        maker.TimeUntilAction = -1;
        maker.ResetTime = 1;
        // Starting the level is what links the frog on the board to this maker. The maker goes on
        // waiting until that frog is gone.
        board.Board.GetGemAt(0, 2, -1)!.OnLevelStart(board.Board, new ZoPointInt3d(0, 2, -1), ref board.Logic.RandomState);
        Assert.That(board.PieceAt(0, 1).LinkedPiece, Is.EqualTo(maker));

        board.EndTurn();
        Assert.That(board.ToString(), Is.EqualTo("fG / R / GF"));

        // The frog leaves the board, and its maker counts down in the same turn.
        board.EndTurn();
        // The timer goes from -1 to ResetTime, 1, and is counted down at once to 0. The next turn
        // makes a frog and returns it to -1.
        Assert.That((board.ToString(), maker.TimeUntilAction), Is.EqualTo(("G / R / GF", 0)));
        Assert.That(TestBoard.Tell(board.EndTurn()[0]), Is.EqualTo("0 madeBySpawner GoldenFrog (0,2)"));
        Assert.That((board.ToString(), maker.TimeUntilAction), Is.EqualTo(("G / R / fGF", -1)));
    }

    [Test]
    public void AChomperEatsWhatLiesAboveItWithItsFrog()
    {
        var board = new TestBoard("G R / fcGC F");
        var (chomper, maker) = (board.PieceAt(0, 1, -2), board.PieceAt(1, 1, -1));
        board.PieceAt(0, 1).LinkedPiece = maker;
        (chomper.TimeUntilAction, chomper.ResetTime) = (0, 2);
        (maker.TimeUntilAction, maker.ResetTime) = (-1, 5);

        Assert.That(TestBoard.Tell(board.EndTurn()[0]), Is.EqualTo(
            "0 chomping (0,1)\n0 chomped GoldenFrog (0,1)\n0 chomped Chain (0,1)\n0 chomped GreenNormal (0,1)"));
        Assert.That(board.ToString(), Is.EqualTo("G R / C F"));
        // The chomper has acted and starts again at its full 2. The maker lost its linked frog, so
        // it is reset to 5 and counted down to 4 in the same turn.
        Assert.That((chomper.TimeUntilAction, maker.TimeUntilAction), Is.EqualTo((2, 4)));
        Assert.That(TestBoard.Tell(board.EndTurn()[0]), Is.EqualTo("0 preparingToChomp (0,1)"));
    }

    /// <summary>
    /// The first chomper eats itself, and the second is on top of another one that is due in the same turn. The third still has
    /// its turn.
    /// </summary>
    [Test]
    public void ChompersEatChompers()
    {
        var board = new TestBoard("G GC GC");
        foreach (int x in (int[])[0, 1])
            board.Put("ChomperStealth", x, 0).TimeUntilAction = 0;
        board.EndTurn();
        // No chomper was added in column 2, so its missing gem shows that the drawn chomper there
        // still acted after the others had changed the board.
        Assert.That(board.ToString(), Is.EqualTo(". C C"));
    }

    [Test]
    public void RocketsTurnAfterTheirFirstMove()
    {
        var board = new TestBoard("- | *");
        board.EndTurn();
        Assert.That(board.ToString(), Is.EqualTo("- | *"));
        board.EndTurn();
        Assert.That(board.ToString(), Is.EqualTo("| - *"));
        // The first rocket now points up and down. Had it kept its old direction, it would have
        // cleared the row and hit the second rocket.
        board.Fire(0, 0);
        Assert.That(board.ToString(), Is.EqualTo(". - *"), "it fires as it lies now");
    }

    [Test]
    public void AGemMakerStaysWithEachMixForItsTurns()
    {
        var board = new TestBoard("M");
        var maker = board.PieceAt(0, 0);
        maker.GemMixDelays.AddRange([3, 2]);
        // Starts as if the first mix had just begun, with its delay of 3. When the timer runs out,
        // the index moves on and the timer takes the delay of the new mix: 0:1 is followed by 1:2,
        // and 1:1 wraps round to 0:3.
        maker.TimeUntilAction = 3;
        var steps = new List<string>();
        for (int turn = 0; turn < 6; turn++)
        {
            board.EndTurn();
            steps.Add($"{maker.GemMixIndex}:{maker.TimeUntilAction}");
        }
        Assert.That(steps, Is.EqualTo(new[] { "0:2", "0:1", "1:2", "1:1", "0:3", "0:2" }));
    }
}
