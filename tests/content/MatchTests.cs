using System.Linq;
using Lumbrel.Data;
using Lumbrel.Flow;
using Lumbrel.Presentation;
using Lumbrel.Rules;
using Lumbrel.Tests.Presentation;
using Zorlane.Engine.Core;
using Zorlane.Host;

namespace Lumbrel.Content.Tests;

/// <summary>
/// Plays the shipped levels with random clicks. After each move the screen has to match the rules, and nothing may be left over.
/// A long run plays all levels.
/// </summary>
public sealed class MatchTests : ShippedGameTest
{
    private const float DamageIsHiddenAfter = 3f;

    private static IEnumerable<string> Levels
    {
        get
        {
            string[] levels = [.. Directory.GetFiles(Path.Combine(ShippedGame.Package, "Config/Puzzles")).Select(static file => Path.GetFileNameWithoutExtension(file)).Order()];
            return LongRun.IsWanted ? levels : levels.Where(static level => level is "M03" or "S12" or "S17");
        }
    }

    [TestCaseSource(nameof(Levels))]
    public void ScreenShowsWhatTheRulesHave(string level)
    {
        _game.BeginLevel(level);

        var logic = ShippedGame.Logic;
        var board = ShippedGame.View<LuBoardView>();
        var hud = ShippedGame.View<LuPuzzleHudView>();
        var choices = new ZoRandomGenerator(1);
        for (int move = 1; move <= LongRun.Rounds(6) && _game.State == LuStateWaitingForAction.Name && !hud.ShowingPayForSpins; move++)
        {
            var square = _game.PlayMove(choices);
            _game.Wait(DamageIsHiddenAfter);
            Assert.That(BoardDifferences.Find(board, logic.Board), Is.Empty, $"move {move}, {square}");
            Assert.That(_game.Errors, Is.Empty, $"move {move}, {square}");
        }

        // Every match ends with the tally and a report to the tournament.
        _game.FinishMatch();
    }

    [Test]
    public void APlainMatchSoonLeadsToTheNextMove()
    {
        _game.BeginLevel("T01");
        var choices = new ZoRandomGenerator(2);
        _game.PlayMove(choices); // the spin
        double before = _game.Test.Host.Clock.Now;
        _game.PlayMove(choices);
        Assert.That(_game.Test.Host.Clock.Now - before, Is.LessThan(0.7f));
        Assert.That(_game.Test.Played.Select(static it => it.Sound.Name), Has.One.StartsWith("spin-stop").And.One.StartsWith("match-"));
    }

    [Test]
    public void LanesHaveRoundEndsWhereASquareIsMissing()
    {
        _game.BeginLevel("S01");
        var board = ShippedGame.View<LuBoardView>();
        board.RenderBoard(new LuBoard(7, 8), default);
        var (top, middle, bottom) = (Look(0), Look(1), Look(7));
        Assert.That(new[] { middle, bottom }, Is.Unique.And.None.EqualTo(top));

        var missing = new LuGemGroup();
        missing.AddPiece(LuDefinitionTableGems.Instance.MakeGem(LuDefinitionTableGems.Prototype.MissingSquare));
        board.AddGem(missing, new ZoPointInt3d(2, 4, 0));
        Assert.That((Look(2), Look(3), Look(5), Look(6)), Is.EqualTo((middle, bottom, top, middle)));
        board.RemoveGemAt(new ZoPointInt3d(2, 4, 0));
        Assert.That((Look(3), Look(4), Look(5)), Is.EqualTo((middle, middle, middle)));

        Sprite? Look(int y) => board.GetSquareAnimator(2, y, 0).Object.GetAll<Picture>(below: true)[0].Sprite;
    }
}
