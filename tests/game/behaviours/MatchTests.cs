/*
 * Checks what a shot match takes from the board and what it leaves behind. A picture is drawn into
 * a TestBoard, a gem is shot into an empty square, and the board is then compared as text. Where
 * order or timing matters, TestBoard.Tell turns the results into lines of time, event, piece and
 * square.
 */
namespace Lumbrel.Tests.Behaviours;

public sealed class MatchTests
{
    [TestCase("R R . G", ". . . G", TestName = "Gems of one colour go")]
    [TestCase("R W . G", ". . . G", TestName = "A wild gem joins in")]
    [TestCase("R r1 . G", ". r . G", TestName = "A barrel of the colour is hit and carries the match on")]
    [TestCase("R R . s1 s1", ". . . s s1", TestName = "Only the obstacle beside the gems is hit")]
    [TestCase("R cR . s1 / s1 s1 . .", ". R . s / s s1 . .", TestName = "A chained gem only loses its chain, and obstacles beyond aren't touched")]
    [TestCase("R iR . R", ". R . .", TestName = "A frozen gem thaws")]
    [TestCase("R R . iG", ". . . G", TestName = "Ice beside the match breaks")]
    [TestCase("R R . cG", ". . . cG", TestName = "A chain beside the match holds")]
    [TestCase("Rg Rg1 . G", ". g . G", TestName = "Grass is cut beneath the gems")]
    [TestCase("R R . w x", ". . . w x", TestName = "Walls and steel feel nothing")]
    [TestCase("kR R .", ". . .", TestName = "A key is collected with its gem")]
    public void MatchesTake(string before, string after)
    {
        var board = new TestBoard(before);
        board.Shoot('R', 2, 0);
        Assert.That(board.ToString(), Is.EqualTo(after));
    }

    [Test]
    public void TilesSpreadInRingsOverTheMatch()
    {
        var board = new TestBoard("Rt R . R / G iR G G");
        string told = TestBoard.Tell(board.Shoot('R', 2, 0));
        Assert.That(board.ToString(), Is.EqualTo("t t t t / G R G G"));
        // Rings go out from the tile at (0,0) in steps of 0.133, so (3,0) follows at 3 * 0.133 =
        // 0.399. The frozen gem at (1,1) only thaws and gets no tile.
        Assert.That(told, Does.EndWith("0.133 spreadingTiles Tile (1,0)\n0.266 spreadingTiles Tile (2,0)\n0.399 spreadingTiles Tile (3,0)"));
    }

    [Test]
    public void ATotemIsCollectedWithTheLastGrassAboveIt()
    {
        var board = new TestBoard("Rg . / Rg1 .");
        // The totem lies at -5, just under the grass at -4. The grass in row 1 takes two hits, so
        // the first match can't free the totem yet.
        board.PutBig("Totem", 0, 0, width: 1, height: 2, extraHits: 0, z: -5);
        board.Shoot('R', 1, 0);
        Assert.That(board.ToString(), Is.EqualTo("T . / g+ ."));

        board.Put("RedNormal", 0, 1);
        string told = TestBoard.Tell(board.Shoot('R', 1, 1));
        Assert.That(board.ToString(), Is.EqualTo(". . / . ."));
        Assert.That(told, Does.EndWith("0.2 fullyMatched TotemTopLeft (0,0)\n0.2 fullyMatched TotemRemainder (0,1)"));
    }

    [Test]
    public void ChestsLeaveAtTheBottomAlsoThroughHoles()
    {
        // Eight rows put the last one at y = 7. The chest at (1,6) has just a hole below it and
        // leaves, while the one at (2,6) rests on a gem and stays.
        var board = new TestBoard(string.Join('/', "G G G", "G G G", "G G G", "G G G", "G G G", "G G G", "G h h", "h # G"));
        var results = board.Logic.MatchAtBottom();
        Assert.That(TestBoard.Tell(results), Is.EqualTo("0 fullyMatched Chest (0,7)\n0 fullyMatched Chest (1,6)"));
    }
}
