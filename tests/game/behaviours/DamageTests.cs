/*
 * Checks what one hit does to the different pieces: how many it takes, what it passes on to the
 * layers beneath, and which neighbours it changes. Tests hit a square through TestBoard.Damage and
 * compare both the board's text and the report of events. Larger objects fill several squares but
 * share one count of hits.
 */
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Tests.Behaviours;

public sealed class DamageTests
{
    [TestCase("s2", 1, "s1", "0 damaged Stone (0,0)", TestName = "A stone loses one hit after another")]
    [TestCase("s2", 3, ".", "0 fullyMatched Stone (0,0)", TestName = "The hit after the last destroys the stone")]
    [TestCase("x", 1, "x", "", TestName = "Steel stands")]
    [TestCase("sd", 1, ".", "0 fullyMatched Stone (0,0)\n0 fullyMatched Diamond (0,0)", TestName = "A treasure is collected once it is bare")]
    [TestCase("kR", 1, ".", "0 fullyMatched Key (0,0)\n0 fullyMatched RedNormal (0,0)", TestName = "A key passes the match on")]
    [TestCase("Rg1", 1, "g", "0 fullyMatched RedNormal (0,0)\n0 damaged Grass (0,0)", TestName = "A gem cuts the grass beneath")]
    [TestCase("sg1", 1, "g1", "0 fullyMatched Stone (0,0)", TestName = "A stone leaves the grass alone")]
    [TestCase("I R", 1, "I R", "0 damaged IceMaker (0,0)", TestName = "A maker of ice takes any number of hits")]
    public void HitsTake(string before, int hits, string after, string told)
    {
        var board = new TestBoard(before);
        LuMoveResults? last = null;
        for (int i = 0; i < hits; i++)
            last = board.Damage(0, 0);
        Assert.That(board.ToString(), Is.EqualTo(after));
        // Just the last hit's report is compared; the ones before show in the board's text.
        Assert.That(TestBoard.Tell(last), Is.EqualTo(told));
    }

    [Test]
    public void AWallOpensItsNeighbours()
    {
        var board = new TestBoard("w w / w .");
        var start = new ZoPointInt3d(0, 0, 0);
        // Walls learn of their neighbours when the level starts. Without this step no side would
        // be tagged, and the removal below would have nothing to change.
        foreach (var square in new[] { start, start + ZoPointInt3d.Right, start + ZoPointInt3d.Down })
            board.Board.GetGemAt(square)!.OnLevelStart(board.Board, square, ref board.Logic.RandomState);
        Assert.That(board.PieceAt(0, 0).HasTag(Tag.Right) && board.PieceAt(0, 0).HasTag(Tag.Bottom));

        Assert.That(TestBoard.Tell(board.Damage(0, 0)), Is.EqualTo("0 fullyMatched Wall (0,0)\n0 changed Wall (0,1)\n0 changed Wall (1,0)"));
        // Expecting false from the "or" demands that both neighbours have lost the side that faced
        // the gap.
        Assert.That(board.PieceAt(1, 0).HasTag(Tag.Left) || board.PieceAt(0, 1).HasTag(Tag.Top), Is.False);
    }

    [Test]
    public void AHitOnOnePieceOfIcePausesAllAndOnAMakerTellsOfIt()
    {
        var board = new TestBoard("i1R iR I v1R");
        Assert.That(TestBoard.Tell(board.Damage(0, 0)), Is.EqualTo("0 damaged Ice (0,0)"));
        Assert.That(board.PieceAt(1, 0).Paused && board.PieceAt(2, 0).Paused);
        Assert.That(board.PieceAt(3, 0).Paused, Is.False);

        // Of the paused pieces, this one is freed by hand, so it is the one that the hit on the
        // maker can newly stun and report.
        board.PieceAt(1, 0).Paused = false;
        Assert.That(TestBoard.Tell(board.Damage(2, 0)), Is.EqualTo("0 damaged IceMaker (2,0)\n0 stunned Ice (1,0)"));
    }

    [TestCase("VaultOrdered", "Blue Green", TestName = "An ordered vault runs through its colours")]
    [TestCase("VaultRandom", null, TestName = "A random vault never keeps its colour")]
    public void VaultsChangeColour(string prototype, string? expected)
    {
        var board = new TestBoard(".");
        var vault = board.Put(prototype, 0, 0);
        // The current colour has to be among the possible ones, since the lookup in the loop
        // searches this list for the tag that the vault carries.
        vault.PossibleColors.AddRange([Tag.Red, Tag.Blue, Tag.Green]);
        vault.ExtraHits = 2;
        vault.AddTag(Tag.Red);

        var colors = new List<Tag> { Tag.Red };
        // Two extra hits give two changes of colour: red, blue, green in the ordered vault. A
        // random one has no fixed order, so there each colour is just compared with the one
        // before.
        while (vault.ExtraHits > 0)
        {
            board.Damage(0, 0);
            colors.Add(vault.PossibleColors.Find(vault.HasTag));
            Assert.That(colors[^1], Is.Not.EqualTo(colors[^2]));
        }
        if (expected is not null)
            Assert.That(string.Join(' ', colors[1..]), Is.EqualTo(expected));
        Assert.That(TestBoard.Tell(board.Damage(0, 0)), Is.EqualTo($"0 fullyMatched {prototype} (0,0)"));
    }

    [Test]
    public void AVaultWithOneColourStillTakesHits()
    {
        var board = new TestBoard(".");
        var vault = board.Put("VaultRandom", 0, 0);
        vault.PossibleColors.Add(Tag.Red);
        vault.AddTag(Tag.Red);
        vault.ExtraHits = 1;
        // There is no other colour to change to, but the hit still has to count, 1 to 0, or such a
        // vault could never be opened.
        board.Damage(0, 0);
        Assert.That(vault.ExtraHits, Is.Zero);
    }

    [Test]
    public void AMineCartThrowsOutARubyForEachTurnInWhichItIsHit()
    {
        var board = new TestBoard(". . / . .");
        board.PutBig("MineCart", 0, 0, width: 2, height: 1, extraHits: 3);
        Assert.That(board.ToString(), Is.EqualTo("M3 + / . ."));

        // The hit lands on the cart's second square but is told at (0,0), the square that holds
        // its count.
        Assert.That(TestBoard.Tell(board.Damage(1, 0)), Is.EqualTo(
            "0 damaged MineCartTopLeft (0,0)\n0 mineCartHit Ruby (0,0)\n0 fullyMatched Ruby (0,0)"));
        Assert.That(board.Damage(0, 0), Is.Null, "a second hit in one turn");
        // The cart takes one hit a turn and answers further ones with null. Ending the turn lifts
        // this, so the count goes 3, 2, 1 over the two hits that took effect.
        board.EndTurn();
        Assert.That(board.Damage(0, 0), Is.Not.Null);
        Assert.That(board.ToString(), Is.EqualTo("M1 + / . ."));
    }

    [Test]
    public void DebrisGoesWithAllItsParts()
    {
        var board = new TestBoard(". . / . .");
        board.PutBig("Debris", 0, 0, width: 2, height: 2, extraHits: 0);
        // A hit on the far corner has to remove the whole object: 2 x 2 squares give four actions
        // in a single entry.
        var result = (LuMoveResultsStateEntry)board.Damage(1, 1)!;
        Assert.That(result.Initiator, Is.EqualTo(LuMoveResultsStateEntry.Reason.BigGemMatch));
        Assert.That(result.GetNumberOfResultingActions(), Is.EqualTo(4));
        Assert.That(board.ToString(), Is.EqualTo(". . / . ."));
    }
}
