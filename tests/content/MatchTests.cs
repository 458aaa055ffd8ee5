using System.Globalization;
using System.Linq;
using Lumbrel.Backend;
using Lumbrel.Data;
using Lumbrel.Flow;
using Lumbrel.Presentation;
using Lumbrel.Tests.Presentation;
using Zorlane.Engine.Config;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;

namespace Lumbrel.Content.Tests;

/// <summary>
/// The shipped levels, played by clicks at random: after each move the screen shows what the rules have, and nothing is left over.
/// All levels for longer: LUMBREL_MOVES=60.
/// </summary>
public sealed class MatchTests
{
    private const float DamageIsHiddenAfter = 3f;

    private static readonly int? _moves = int.TryParse(Environment.GetEnvironmentVariable("LUMBREL_MOVES"), CultureInfo.InvariantCulture, out int moves) ? moves : null;

    private static IEnumerable<string> Levels
    {
        get
        {
            string package = Path.Combine(AppContext.BaseDirectory, (string)AppContext.GetData("Lumbrel.Package")!);
            string[] levels = [.. Directory.GetFiles(Path.Combine(package, "Config/Puzzles")).Select(static file => Path.GetFileNameWithoutExtension(file)).Order()];
            return _moves is null ? levels.Where(static level => level is "S12" or "S17") : levels;
        }
    }

    [TestCaseSource(nameof(Levels))]
    public void ScreenShowsWhatTheRulesHave(string level)
    {
        using var game = new ShippedGame();
        LuPlayerManager.Data.TutorialFlags.SetCompleted("MainTutorial");
        game.Test.Draws.Enqueue(1);
        var config = new LuConfigLevel(level, "Config/Puzzles");
        config.LoadCombined(ZoValidationMode.ThrowErrors, verbose: false);
        game.Go(new LuStateIntroducingPuzzle(), LuProgressSpot.SpotFromConfigLevel(config));
        game.RunUntil(LuStateShowingLevelRules.Name);
        game.Click(ShippedGame.View<LuPuzzleRulesDialog>().PlayButton, next: LuStateWaitingForAction.Name);

        var controller = ZoGlobals.Instance.Get<LuPuzzleController>();
        var board = ShippedGame.View<LuBoardView>();
        var choices = new ZoRandomGenerator(1);
        for (int move = 1; move <= (_moves ?? 6) && !controller.Logic.IsWon(); move++)
        {
            var squares = controller.Logic.GetLegalMoves(includeBursts: true);
            var square = squares.Count > 0 ? squares[choices.Range(0, squares.Count)] : ZoPointInt2d.Min;
            game.Click(squares.Count > 0 ? FindButton(board, square) : ShippedGame.View<LuPuzzleHudView>().SpinButton);
            game.Test.StepUntil(() => game.State == LuStateWaitingForAction.Name || controller.Logic.IsWon(), atMost: 20);
            game.Wait(DamageIsHiddenAfter);
            Assert.That(BoardDifferences.Find(board, controller.Logic.Board), Is.Empty, $"move {move}, {square}");
            Assert.That(game.Test.Lines.Where(static line => line.Contains("[Error]", StringComparison.Ordinal)), Is.Empty, $"move {move}, {square}");
        }
    }

    private static IZoButton FindButton(LuBoardView board, ZoPointInt2d square) =>
        board.Buttons.First(button => button.Object.Get<LuBoardButtonTraits>() is { } place && place.X == square.X && place.Y == square.Y);
}
