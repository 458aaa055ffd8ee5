/*
 * Checks what becomes of a gem shot onto an occupied square: it replaces a plain gem, lies on top
 * of a lock, or slips under a ring.
 */
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Tests.Behaviours;

public sealed class CoverTests
{
    [TestCase("G", "R", "0 covered GreenNormal (0,0)", TestName = "A shot gem takes the place of another")]
    [TestCase("l1", "Rl1", "0 shotOntoLock RedNormal (0,0)\n0 shotOntoLock RedNormal (0,0)", TestName = "On a lock it lies on top")]
    [TestCase("oB", "oR", "0 covered BlueNormal (0,0)\n0 shotOntoLock RedNormal (0,0)\n0 shotOntoLock RedNormal (0,0)",
        TestName = "It slips under a ring")]
    public void ShotGemsCover(string before, string after, string told)
    {
        var board = new TestBoard(before);
        var results = board.ShootOnly('R', 0, 0);
        Assert.That(board.ToString(), Is.EqualTo(after));
        // Compares the end of the report, so events told before it don't matter.
        Assert.That(TestBoard.Tell(results), Does.EndWith(told));
    }

    [Test]
    public void ALockIsHitWhenTheGemOnItGoes()
    {
        var board = new TestBoard("l1");
        board.ShootOnly('R', 0, 0);
        // One hit removes the gem and also costs the lock its extra hit, l1 to l. The Covered tag
        // has to go with the gem, or the lock would still count as covered.
        board.Damage(0, 0);
        Assert.That(board.ToString(), Is.EqualTo("l"));
        Assert.That(board.PieceAt(0, 0).HasTag(Tag.Covered), Is.False);
    }
}
