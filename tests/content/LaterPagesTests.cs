using Lumbrel.Flow;
using Lumbrel.Presentation;
using Lumbrel.Rules;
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
        var logic = ShippedGame.Logic;
        var board = ShippedGame.View<LuBoardView>();
        string firstGoal = logic.GoalEventName;
        var met = logic.LevelDefinition.GetNamedEvent(firstGoal)!;
        using (var now = LuMoveResultsStateEntry.GetFromPool(0f, LuMoveResultsStateEntry.Reason.PlaceHolder))
        {
            for (int i = 0; i < met.GetNumberOfPayloads(); i++)
                met.GetPayload(i).Run(now, firstGoal, logic);
        }

        // The goal counts as completed at the end of the next move.
        game.Click(ShippedGame.View<LuPuzzleHudView>().SpinButton);
        game.Test.StepUntil(() => game.State == LuStateWaitingForAction.Name && logic.GoalEventName != firstGoal, atMost: 20);
        Assert.That(logic.GoalEventName, Is.Not.EqualTo(firstGoal).And.Not.Empty);
        game.Wait(3f);
        Assert.That(BoardDifferences.Find(board, logic.Board), Is.Empty);
        Assert.That(game.Errors, Is.Empty);
    }
}
