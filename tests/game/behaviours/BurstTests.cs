/*
 * Checks which squares the bursts hit, when, and how bursts work once combined. Boards are written
 * as text, with spaces between squares and slashes between rows; x counts from the left and y from
 * the top, both from 0. A test builds a TestBoard, fires the piece on one square and compares the
 * board's text, or the list of timed events that Tell makes from the results. A number after a
 * piece is the count of extra hits it can still take.
 */
using System.Linq;
using Lumbrel.Data;
using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Tests.Behaviours;

public sealed class BurstTests
{
    [TestCase("R R - R R", 2, 0, ". . . . .", TestName = "A rocket clears its row")]
    [TestCase("R s1 - w R", 2, 0, "R s . . .", TestName = "A stone stops one rocket, a wall lets the other pass")]
    [TestCase("R l1 - h R", 2, 0, "R l1 . h .", TestName = "A lock stops unharmed, a chest is flown over")]
    [TestCase("R / | / G / B", 0, 1, ". / . / . / .", TestName = "A standing rocket clears its column")]
    [TestCase("R R R / R * R / R s R / R R R", 1, 1, ". . . / . . . / . . . / R R R", TestName = "Dynamite hits all around it")]
    [TestCase("- R | / R R R / R R G", 0, 0, ". . . / R R . / R R .", TestName = "A rocket sets off another")]
    [TestCase("R x R / x * x / R x R", 1, 1, "R x R / x . x / R x R", TestName = "Dynamite can't pass through steel")]
    [TestCase("R x R / x * R / R x R", 1, 1, "R x . / x . . / R x .", TestName = "Dynamite finds a way around steel")]
    [TestCase("x b1 x / b1 * x / . . R", 1, 1, "x b x / b . x / . . .", TestName = "Dynamite reaches corners past free squares only")]
    [TestCase("R G R / B @ s / G R e", 1, 1, ". G . / B . . / G . .", TestName = "A superwild takes its colour and hits obstacles beside it")]
    [TestCase("R R B / B $ B / G . .", 1, 1, "R R . / . . . / G . .", TestName = "A colourless superwild takes the most common colour")]
    [TestCase("fs1 R - R fh", 2, 0, "s1 . . . h", TestName = "A frog takes the hit for what it sits on")]
    public void BurstsHit(string before, int x, int y, string after)
    {
        var board = new TestBoard(before);
        board.Fire(x, y);
        Assert.That(board.ToString(), Is.EqualTo(after));
    }

    [Test]
    public void RocketsAndSuperwildsTakeTheirTime()
    {
        // The rocket needs 0.05 for each square, so the gem three squares away goes at 0.15.
        Assert.That(TestBoard.Tell(new TestBoard("- G R B").Fire(0, 0)), Is.EqualTo(
            "0 fullyMatched HBurst (0,0)\n0.05 fullyMatched GreenNormal (1,0)\n0.1 fullyMatched RedNormal (2,0)\n0.15 fullyMatched BlueNormal (3,0)"));
        Assert.That(TestBoard.Tell(new TestBoard("@ . R").Fire(0, 0)), Does.EndWith("0.2 fullyMatched RedNormal (2,0)"));
        // With no gem of its colour on the board, the superwild just removes itself, at 0.25.
        Assert.That(TestBoard.Tell(new TestBoard("@ G").Fire(0, 0)), Is.EqualTo("0.25 fullyMatched RedSuperwild (0,0)"));
    }

    [TestCase("HBurst VBurst", "GGG.GGG/GGG.GGG/GGG.GGG/......./GGG.GGG/GGG.GGG/GGG.GGG/GGG.GGG", TestName = "Two rockets clear a cross")]
    [TestCase("ABurst HBurst", "GGGGGGG/GGGGGGG/......./......./......./GGGGGGG/GGGGGGG/GGGGGGG", TestName = "Dynamite and a lying rocket clear three rows")]
    [TestCase("ABurst VBurst", "GG...GG/GG...GG/GG...GG/GG...GG/GG...GG/GG...GG/GG...GG/GG...GG", TestName = "Dynamite and a standing rocket clear three columns")]
    [TestCase("ABurst ABurst", "GGGGGGG/G.....G/G.....G/G.....G/G.....G/G.....G/GGGGGGG/GGGGGGG", TestName = "Two dynamites reach two squares far")]
    [TestCase("ABurst ABurst HBurst", "GG...GG/GG...GG/......./......./......./GG...GG/GG...GG/GG...GG", TestName = "Three bursts clear a wide cross")]
    [TestCase("RedSuperwild BlueSuperwild", "......./......./......./......./......./......./......./.......", TestName = "Two superwilds clear the board")]
    public void CombinedBurstsClear(string components, string after)
    {
        string row = string.Join(' ', Enumerable.Repeat("G", 7));
        // Seven columns by eight rows, so (3,3) has three rows above it and four below, and the
        // cleared areas lie off the middle.
        var board = new TestBoard(string.Join('/', Enumerable.Repeat(row, 8)));
        var pieces = components.Split(' ').Select(name => LuDefinitionTableGems.Instance.MakeGem(Enum.Parse<LuDefinitionTableGems.Prototype>(name)));
        // The combined piece replaces the gem at (3,3). ToList runs the lazy query once, so the
        // pieces are made once.
        board.Board.InsertGemAt(new LuGemGroup { Pieces = { LuDefinitionTableGems.Instance.MakeCombinedGem(pieces.ToList()) } }, 3, 3, 0);

        board.Fire(3, 3);
        Assert.That(board.ToString().Replace(" ", ""), Is.EqualTo(after));
    }

    [Test]
    public void ASuperwildTurnsItsColourIntoTheBurstItIsCombinedWith()
    {
        // The red gems sit on the four sides of the centre, and the green one shows that other
        // colours are left alone.
        var board = new TestBoard(". R . / R . R / . R G");
        var combined = new LuGemGroup { Pieces = { LuDefinitionTableGems.Instance.MakeCombinedGem([TestBoard.MakePiece('@'), TestBoard.MakePiece('*')]) } };
        var center = new ZoPointInt3d(1, 1, 0);
        board.Board.InsertGemAt(combined, center);

        // Clockwise from the top, with the left square last.
        Assert.That(TestBoard.Tell(combined.OnDamaged(center, board.Board, ref board.Logic.RandomState)), Is.EqualTo(string.Join('\n',
            "0.1 placedBySuperwild ABurst (1,0)", "0.1 fullyMatched RedNormal (1,0)",
            "0.2 placedBySuperwild ABurst (2,1)", "0.2 fullyMatched RedNormal (2,1)",
            "0.3 placedBySuperwild ABurst (1,2)", "0.3 fullyMatched RedNormal (1,2)",
            "0.4 placedBySuperwild ABurst (0,1)", "0.4 fullyMatched RedNormal (0,1)",
            "0.41 placedBySuperwild ABurst (1,1)", "0.41 fullyMatched MixedBurst (1,1)")));
        // The planted bursts are still on the board: this call places them but doesn't set them
        // off.
        Assert.That(board.ToString(), Is.EqualTo(". * . / * * * / . * G"));
    }

    [TestCase("Debris", "R D2 + . . / R + + . R", TestName = "Debris takes one hit and stops the rocket")]
    [TestCase("MineCart", ". M2 + . . / R + + . R", TestName = "A mine cart takes one hit and lets the rocket pass")]
    public void BigObjectsTakeOneHitFromEachRocket(string prototype, string after)
    {
        var board = new TestBoard("R . . . - / R . . . R");
        board.PutBig(prototype, 1, 0, width: 2, height: 2, extraHits: 3);
        // The rocket flies left and crosses two squares of the object, yet takes one hit from it:
        // 3 becomes 2. The gem at (0,0) shows whether the rocket got past.
        board.Fire(4, 0);
        Assert.That(board.ToString(), Is.EqualTo(after));
    }
}
