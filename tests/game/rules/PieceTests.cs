/*
 * Checks single pieces and stacks of them: the tags a piece carries, what its copies share, which
 * groups a filter accepts, and whether a square stays blocked after a burst. Pieces are made
 * directly or from the symbols that TestBoard knows. No moves are played, so each result comes
 * from the piece, the group or the filter alone.
 */
using System.Linq;
using Lumbrel.Rules;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Tests.Rules;

public sealed class PieceTests
{
    /// <summary>
    /// Adding or clearing one tag also changes those that depend on it. Blue followed by Red drops
    /// Blue, SuperwildOrange brings Superwild and Tappable along, and Colorless comes back when it
    /// is cleared from a piece without a colour.
    /// </summary>
    [TestCase("Red", "Red Colored Monocolored", TestName = "A colour")]
    [TestCase("Blue Red", "Red Colored Monocolored", TestName = "A second colour replaces the first")]
    [TestCase("Blue Wild", "Wild Colored", TestName = "A wild has many colours")]
    [TestCase("Red -Red", "Colorless", TestName = "Losing the only colour")]
    [TestCase("Green ABurst", "Colorless Monocolored ABurst Tappable Burst", TestName = "A gem becomes a burst")]
    [TestCase("SuperwildOrange", "Colorless Tappable Superwild SuperwildOrange", TestName = "A superwild")]
    [TestCase("SuperwildOrange -SuperwildOrange", "Colorless", TestName = "No superwild any more")]
    [TestCase("-Colorless", "Colorless", TestName = "A piece without colours stays colourless")]
    public void TagsKeepInStep(string changes, string expected)
    {
        var piece = new LuGemPiece();
        foreach (string change in changes.Split(' '))
        {
            if (change[0] == '-')
                piece.ClearTag(Enum.Parse<Tag>(change[1..]));
            else
                piece.AddTag(Enum.Parse<Tag>(change));
        }
        // The order of the tags is free, but a missing or an extra one fails.
        Assert.That(piece.GetAllTags(), Is.EquivalentTo(expected.Split(' ').Select(Enum.Parse<Tag>)));
    }

    [Test]
    public void CopiesShareNamesButNoState()
    {
        var maker = new LuGemPiece { GemMixNames = ["Reds"], ResidualSpread = 0.5f };
        var frog = new LuGemPiece { LinkedPiece = maker };
        frog.DamageSources.Add(maker);
        var copies = new Dictionary<object, object>();
        // The frog is copied before its maker. The shared dictionary has to lead its link and the
        // later call to one and the same copy.
        var frogCopy = frog.MakeCopyForAI(copies);
        var makerCopy = maker.MakeCopyForAI(copies);
        frogCopy.DamageSources.Clear();

        Assert.That(frogCopy.LinkedPiece, Is.SameAs(makerCopy).And.Not.SameAs(maker));
        Assert.That(frog.DamageSources.Contains(maker));
        Assert.That((makerCopy.GemMixNames, makerCopy.ResidualSpread), Is.EqualTo((maker.GemMixNames, 0f)));
    }

    /// <summary>A filter over a stack of pieces, the topmost first.</summary>
    [TestCase("s", false, TestName = "Not Stone: a stone")]
    [TestCase("Rs", true, TestName = "Not Stone: a gem on a stone")]
    [TestCase("", true, TestName = "Not Stone: an empty square")]
    public void FilterAsksEveryPiece(string pieces, bool expected)
    {
        var group = new LuGemGroup();
        // Each piece goes in behind the others, so the first symbol stays on top.
        foreach (char symbol in pieces)
            group.AddPieceAt(TestBoard.MakePiece(symbol), group.GetPieceCount());
        // A stone under a gem doesn't spoil the match: "Rs" passes, and only the bare stone is
        // refused.
        Assert.That(LuGemFilter.NotTag(Tag.Stone).Matches(group), Is.EqualTo(expected));
        Assert.That(new LuGemFilter(Tag.Stone, LuGemFilter.Operator.Not, sizeX: 2, sizeY: 2).Matches(group), Is.False, "a size wants a big piece");
        // The null operand stands for an empty group.
        Assert.That(new LuGemFilter(null, LuGemFilter.Operator.Or, Tag.Red).Matches(group), Is.EqualTo(pieces != "s"), "empty or red");
    }

    /// <summary>
    /// The number after s is the hits left: "s2" still blocks as "s1", while "s" is gone.
    /// </summary>
    [TestCase("R", false, TestName = "A gem falls")]
    [TestCase("s", false, TestName = "One hit breaks a stone")]
    [TestCase("s2", true, TestName = "A harder stone stays")]
    [TestCase("x", true, TestName = "Steel stays")]
    public void BlockerAfterABurst(string square, bool staysImmobile)
        => Assert.That(new TestBoard(square).Board.GetGemAt(0, 0, 0)!.IsImmobileAfterBurstHit(), Is.EqualTo(staysImmobile));
}
