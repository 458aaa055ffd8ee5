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

        var logic = ZoGlobals.Instance.Get<LuPuzzleController>().Logic;
        var board = ShippedGame.View<LuBoardView>();
        var hud = ShippedGame.View<LuPuzzleHudView>();
        var choices = new ZoRandomGenerator(1);
        for (int move = 1; move <= (_moves ?? 6) && game.State == LuStateWaitingForAction.Name && !hud.ShowingPayForSpins; move++)
        {
            var squares = logic.GetLegalMoves(includeBursts: true);
            var square = squares.Count > 0 ? squares[choices.Range(0, squares.Count)] : ZoPointInt2d.Min;
            game.Click(squares.Count > 0 ? FindButton(board, square) : hud.SpinButton);
            game.Test.StepUntil(() => game.State == LuStateWaitingForAction.Name || logic.HasCompletedLevel, atMost: 20);
            game.Wait(DamageIsHiddenAfter);
            Assert.That(BoardDifferences.Find(board, logic.Board), Is.Empty, $"move {move}, {square}");
            Assert.That(game.Errors, Is.Empty, $"move {move}, {square}");
        }

        // However it ends, the tally follows and the tournament hears of it.
        if (!logic.HasCompletedLevel)
            game.Click(hud.ShowingPayForSpins ? hud.EndButton : hud.PauseButton);
        game.Wait(1f);
        if (game.State == "Pause Dialog")
            game.Click(ShippedGame.View<LuPauseDialogView>().QuitButton);
        game.RunUntil("LuStateShowingFinalTally");
        game.Wait(6f);
        game.Click(ShippedGame.View<LuRollupDialog>().OKButton, next: "Skillz UI");
        Assert.That(game.Errors, Is.Empty);
    }

    private static IZoButton FindButton(LuBoardView board, ZoPointInt2d square) =>
        board.Buttons.First(button => button.Object.Get<LuBoardButtonTraits>() is { } place && place.X == square.X && place.Y == square.Y);
}
