using Lumbrel.Presentation;
using Lumbrel.Tests.Presentation;

namespace Lumbrel.Content.Tests;

/// <summary>Checks that the pieces placed after a completed goal are shown as the rules have them.</summary>
public sealed class LaterPagesTests
{
    [Test]
    public void BoardSlidesAwayForTheNextOne()
    {
        using var game = new ShippedGame();
        game.BeginLevel("C13");
        game.MeetGoal();
        game.Wait(3f);
        Assert.That(BoardDifferences.Find(ShippedGame.View<LuBoardView>(), ShippedGame.Logic.Board), Is.Empty);
        Assert.That(game.Errors, Is.Empty);
    }
}
