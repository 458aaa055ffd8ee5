using System.Linq;
using Lumbrel.Flow;
using Lumbrel.Presentation;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Content.Tests;

/// <summary>
/// A player slides from a square or a reel across others and lets go somewhere. Afterwards the match is played again by taps on the
/// squares that the player meant, and must go the same way.
/// </summary>
public sealed class SlidingPlayerTests
{
    private const int Slides = 10;
    private const int FirstSeed = 28;

    private static readonly string[] _levels = ["S01", "M02", "C05", "S09", "C10", "M11", "S12"];

    [Test]
    public void ASlideEndsLikeATapOnTheSquareThatIsMeant()
    {
        for (int round = 0; round < LongRun.Rounds(2); round++)
        {
            var (level, seed) = (_levels[round % _levels.Length], FirstSeed + round);
            var moves = PlayBySlides(level, seed);
            using var game = new ShippedGame();
            game.BeginLevel(level, seed);
            foreach (var (square, board) in moves)
            {
                if (square is { } tapped)
                    game.Click(ShippedGame.FindButton(tapped));
                Assert.That(Finish(game), Is.EqualTo(board), $"{level}, seed {seed}: slide to {square}");
            }
        }
    }

    /// <summary>Returns the square that each slide had to hit, if any, and the board after it.</summary>
    private static List<(ZoPointInt2d? Square, string Board)> PlayBySlides(string level, int seed)
    {
        using var game = new ShippedGame();
        game.BeginLevel(level, seed);
        var choices = new ZoRandomGenerator(seed);
        var moves = new List<(ZoPointInt2d?, string)>();
        while (moves.Count < Slides && game.State == LuStateWaitingForAction.Name && !ShippedGame.View<LuPuzzleHudView>().ShowingPayForSpins)
        {
            var before = FindShown(game);
            var square = ShippedGame.FindMoves().Count > 0 ? Slide(game, choices) : game.BeginMove(choices);
            moves.Add((square, Finish(game)));
            if (square is null)
                Assert.That(FindShown(game), Is.EquivalentTo(before), $"{level}, seed {seed}: slide {moves.Count} leaves something behind");
        }
        Assert.That(game.Errors, Is.Empty);
        return moves;
    }

    /// <summary>
    /// Returns the square that the release has to hit, or null. From a reel, the finger only chooses the row. Power-ups fire when they
    /// are pressed themselves or at the end of a slide over the board, and leaving a pressed one cancels the move.
    /// </summary>
    private static ZoPointInt2d? Slide(ShippedGame game, ZoRandomGenerator choices)
    {
        var moves = ShippedGame.FindMoves();
        var squares = ShippedGame.View<LuBoardView>().Buttons;
        bool isFromReel = choices.Range(0, 2) == 0;
        var pressed = isFromReel ? ShippedGame.View<LuReelView>().Buttons[choices.Range(0, 7)] : Choose();
        bool isPressed = pressed.interactable;
        game.Test.PointAt(pressed.Object);
        game.Test.SetPressed(true);
        game.Step(choices.Range(1, 12));
        var last = pressed;
        for (int i = choices.Range(1, 5); i > 0; i--)
        {
            last = Choose();
            game.Test.PointAt(last.Object);
            game.Step(choices.Range(0, 6));
        }
        game.Test.SetPressed(false);

        var (from, to) = (PlaceOf(pressed), PlaceOf(last));
        if (isFromReel)
            to = to with { X = from.X };
        bool isCancelled = isFromReel ? ShippedGame.Logic.IsTappable(to) : from != to && ShippedGame.Logic.IsTappable(from);
        bool isHole = !isFromReel && LuBoard.MissingSquareFilter.Matches(ShippedGame.Logic.Board.GetGemAt(from.X, from.Y, 0));
        return isPressed && !isHole && !isCancelled && moves.Contains(to) ? to : null;

        IZoButton Choose() => choices.Range(0, 2) == 0 ? ShippedGame.FindButton(moves[choices.Range(0, moves.Count)]) : squares[choices.Range(0, squares.Count)];
    }

    private static ZoPointInt2d PlaceOf(IZoButton button) => button.Object.Get<LuBoardButtonTraits>() is { } place ? new(place.X, place.Y) : ZoPointInt2d.Min;

    /// <summary>Waits for the next turn and for rest, and puts an explanation away. Returns the pieces on the board.</summary>
    private static string Finish(ShippedGame game)
    {
        game.Step(3);
        game.Test.StepUntil(() => game.State == LuStateWaitingForAction.Name || ShippedGame.Logic.HasCompletedLevel, atMost: 20, frame: 1 / 30.0);
        game.Wait(1f);
        game.PutExplanationAway();
        var board = ShippedGame.Logic.Board;
        return string.Join(' ', Enumerable.Range(0, board.Dimensions.X * board.Dimensions.Y)
            .Select(i => board.GetGemAt(i / board.Dimensions.Y, i % board.Dimensions.Y, 0)?.GetTopmostPiece()?.DebugIdentifier));
    }

    /// <summary>Returns everything that can be seen on the board and the reels, except hints, which come by themselves.</summary>
    private static List<string> FindShown(ShippedGame game)
    {
        var shown = new List<string>();
        foreach (var item in game.Test.Drawn.Items)
        {
            string path = item.Source.Object.Path;
            if (item.Source is Picture { Alpha: > 0.01f } && (path.StartsWith("Board/", StringComparison.Ordinal) || path.StartsWith("Reels/", StringComparison.Ordinal)) && !path.Contains("/Hint/", StringComparison.Ordinal))
                shown.Add(path);
        }
        return shown;
    }
}
