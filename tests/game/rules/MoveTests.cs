/*
 * Checks the way from a tap to the burst it may earn, on small boards drawn as text. A test loads
 * reel slot 0, sets MinMatchSize where the count matters, and asks the logic to judge, shoot or
 * match. The steps build on each other: the shot lays the gem, MatchGems takes the match around
 * it, and CreateBursts then places what was earned.
 */
using System.Linq;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using MoveType = Lumbrel.Rules.LuGameLogic.MoveType;

namespace Lumbrel.Tests.Rules;

/// <summary>Tests shots into the first column. The reel's gem is written before the board.</summary>
public sealed class MoveTests
{
    /// <summary>
    /// The shot gem counts too. In "R G / G G" it covers (0,1) and touches only the red at (0,0),
    /// which makes two of the three needed.
    /// </summary>
    [TestCase("R", "R R / G R", 0, 1, "", TestName = "A match of three")]
    [TestCase("R", "R G / G G", 0, 1, "NotEnoughMatches", TestName = "Two are not enough")]
    [TestCase("W", "R R G / . B B", 0, 1, "", TestName = "A wild joins two colours")]
    [TestCase("R", "R R / x R", 0, 1, "CantCoverTarget", TestName = "Steel can't be covered")]
    [TestCase("R", "R R / * R", 0, 1, "TappableObject", TestName = "A tappable piece is fired instead")]
    [TestCase(".", "R R / G R", 0, 1, "NoGemToShoot", TestName = "An empty reel")]
    [TestCase("R", "R", 0, 8, "NotOnBoard", TestName = "Beside the board")]
    public void TapsAreJudged(string reel, string picture, int x, int y, string refusal)
    {
        var board = new TestBoard(picture);
        board.Logic.MinMatchSize = 3;
        if (reel != ".")
            board.PutOnReel(reel[0], 0);
        var square = new ZoPointInt2d(x, y);
        string before = board.ToString();

        using var reason = board.Logic.GetIllegalPlayReason(square) as LuMoveResultsFalseMove;
        Assert.That(reason?.Initiator.ToString() ?? "", Is.EqualTo(refusal));
        Assert.That(board.Logic.GetMoveType(square), Is.EqualTo(refusal switch
        {
            "" => MoveType.ShootGem,
            "TappableObject" => MoveType.TriggerTappable,
            _ => MoveType.Illegal,
        }));
        // ShootGem must reach the same verdict as the two questions above. It refuses a tappable
        // piece as well, though tapping that is a move of another type.
        using var shot = board.Logic.ShootGem(square);
        Assert.That(shot is LuMoveResultsFalseMove, Is.EqualTo(refusal != ""));
        Assert.That(board.ToString() == before, Is.EqualTo(refusal != ""), "a refused shot changes nothing");
    }

    [Test]
    public void ASmallerMatchIsLegalWhenALevelSaysSo()
    {
        var board = new TestBoard("G / R");
        board.PutOnReel('R', 0);
        board.Logic.MinMatchSize = 3;
        var square = new ZoPointInt2d(0, 0);
        Assert.That(board.Logic.GetMoveType(square), Is.EqualTo(MoveType.Illegal));
        // The square is the same, so the verdict has to follow the new size and not an earlier
        // answer. The shot red and the one at (0,1) make two.
        board.Logic.MinMatchSize = 2;
        Assert.That(board.Logic.GetMoveType(square), Is.EqualTo(MoveType.ShootGem));
    }

    [Test]
    public void AWildMatchHoldsBothColoursOnce()
    {
        var board = new TestBoard("R R G / . B B / G G G");
        board.Logic.MinMatchSize = 3;
        board.PutOnReel('W', 0);
        var square = new ZoPointInt2d(0, 1);
        var match = board.Logic.GeneratePotentialMatch(square, board.Logic.Reels.GetGemAt(0, 0, 0), bypassCache: false);
        // The wild itself, two reds, two blues and three greens make 8. The green at (2,0) touches
        // no other green and stays out.
        Assert.That(match.Select(point => point.Position).Distinct().Count(), Is.EqualTo(match.Count).And.EqualTo(8));
        Assert.That(board.Board.GetGemAt(0, 1, 0), Is.Null, "the square is as it was");
    }

    /// <summary>Obstacles are hit a moment after the gems and don't count.</summary>
    [Test]
    public void ObstaclesBesideAMatchAreHitLater()
    {
        var board = new TestBoard("R s / R s / . s");
        Assert.That(TestBoard.Tell(board.Shoot('R', 0, 2)), Is.EqualTo("""
            0 fullyMatched RedNormal (0,2)
            0 fullyMatched RedNormal (0,1)
            0 fullyMatched RedNormal (0,0)
            0.07 fullyMatched Stone (1,2)
            0.07 fullyMatched Stone (1,1)
            0.07 fullyMatched Stone (1,0)
            """));
    }

    [TestCase(6, null, TestName = "Six make no burst")]
    [TestCase(7, "ABurst HBurst VBurst", TestName = "Seven make a dynamite or a rocket")]
    [TestCase(11, "ABurst HBurst VBurst RedSuperwild BlueSuperwild GreenSuperwild YellowSuperwild PurpleSuperwild", TestName = "Eleven can make a superwild")]
    public void BigMatchesEarnABurst(int size, string? kinds)
    {
        var seen = new HashSet<string>();
        for (int seed = 0; seed < 30; seed++)
        {
            var board = new TestBoard(". G G G / G G G G / G G G G", seed);
            // Reds fill the rows four by four. For size 7 they go from (1,0) to (2,1), six in all,
            // and the shot at (0,0) is the seventh.
            for (int i = 1; i < size; i++)
                board.Put("RedNormal", i % 4, i / 4);
            board.ShootOnly('R', 0, 0).Dispose();
            // A copy taken between the shot and the match foresees the logic's next numbers.
            // MatchGems has to draw one of them for seven gems or more and none for six.
            var next = new ZoRandomGenerator(board.Logic.RandomState);
            board.Logic.MatchGems(ZoPointInt2d.Zero).Dispose();
            if (size >= 7)
                next.Range(0f, 1f);
            Assert.That(board.Logic.RandomState.Range(0, 1000000), Is.EqualTo(next.Range(0, 1000000)), "one draw, whatever the look-ahead does");
            board.Logic.CreateBursts().Dispose();
            seen.Add(board.Board.GetGemAt(0, 0, 0)?.GetTopmostPiece()?.DebugIdentifier ?? "");
        }
        // Thirty seeds needn't show every kind, so a subset will do, but more than one kind has to
        // turn up. Six gems must end the same way with every seed.
        Assert.That(seen, Is.SubsetOf((kinds ?? "").Split(' ')));
        Assert.That(seen.Count, kinds is null ? Is.EqualTo(1) : Is.GreaterThan(1));
    }
}
