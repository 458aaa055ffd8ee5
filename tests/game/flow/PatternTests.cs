/*
 * Puts the game directly into the states that apply patterns or announce the bonus round, then
 * inspects the views in the scene. The first test looks once in the middle of the animation and
 * once after it, when the board has to be home again and no extra view may remain.
 */
using System.Linq;
using Lumbrel.Flow;
using Lumbrel.Presentation;
using Lumbrel.Rules;

namespace Lumbrel.Tests.Flow;

/// <summary>Tests boards that a level's events change between two turns.</summary>
public sealed class PatternTests
{
    [TestCase(0, 0, TestName = "A pattern fades in where it is")]
    [TestCase(1, 0, TestName = "A new board comes from the right")]
    [TestCase(0, 1, TestName = "A new board comes from below")]
    public void ShowsNewBoard(int slideX, int slideY)
    {
        var game = HeadlessGame.Start(TestLevel.Draw("s h # r / # s e R"), seed: 1);
        game.Step(2);
        var home = game.Board.Transform.Position;
        // Queues two patterns for the board and two for the reels, all with the slide of the test
        // case and lasting 0.5 s.
        for (int i = 0; i < 2; i++)
        {
            foreach (var board in (LuBoard[])[game.Logic.Board, game.Logic.Reels])
                game.Logic.QueuedPatterns_WaitForAction.Add(new("Start", new(i, 0), new(slideX, slideY), board, AnimationTime: 0.5f, EaseIn: true, EaseOut: true));
        }
        game.Go(new LuStateApplyingPatterns(), data: false);
        // With the frame that Go runs this makes six frames, about 0.2 s, so the slide is still
        // under way.
        game.Step(5);

        // The old board leaves in the other direction.
        var boards = game.Test.Host.Scenes.Active.Roots.Select(static root => root.Get<LuBoardView>()).Where(static view => view is { Object.Active: true } and not LuReelView).ToList();
        Assert.That(boards, Has.Count.EqualTo(slideX + slideY == 0 ? 1 : 2));
        if (boards.Count == 2)
        {
            var way = boards[1]!.Transform.Position - boards[0]!.Transform.Position;
            // Less the two squares between them, 9 and 10 leave a board 7 squares wide and 8 high.
            // Rounding absorbs the inaccuracy of the positions.
            Assert.That((MathF.Round(MathF.Abs(way.X)), MathF.Round(MathF.Abs(way.Y))), Is.EqualTo((9f * slideX, 10f * slideY)), "two squares lie between them");
        }
        game.RunUntil(LuStateWaitingForAction.Name, maxSeconds: 3f);
        game.Step();
        Assert.That((game.Board.Transform.Position, game.FindDifferences(), game.Failures), Is.EqualTo((home, "", "")));
        // The reels count here because LuReelView is a LuBoardView too. A board left over from the
        // slide would make it three.
        Assert.That(game.Test.Host.Scenes.Active.Roots.Count(static root => root.Get<LuBoardView>() is not null), Is.EqualTo(2), "the board and the reels");
    }

    [Test]
    public void BonusRoundLightsTheWholeBoard()
    {
        var game = HeadlessGame.Start(TestLevel.Draw("s h # r"), seed: 1);
        game.Go(new LuStateAnnouncingBonusRound());
        game.RunUntil(LuStateWaitingForAction.Name, maxSeconds: 3f);
        // Row 7 lights up although only row 0 is drawn, while the hole at (2, 0) stays hidden.
        Assert.That((game.Board.GetSquareAnimator(0, 7, 0).GetCurrentAnimationName(), game.Board.GetSquareAnimator(2, 0, 0).GetCurrentAnimationName()),
            Is.EqualTo(("VictoryModeIdle", "Hidden")));
        Assert.That((game.Logic.Board.VictoryModeSeen, game.Failures), Is.EqualTo((true, "")));
    }
}
