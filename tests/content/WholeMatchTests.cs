using System.Linq;
using Lumbrel.Backend;
using Lumbrel.Data;
using Lumbrel.Flow;
using Lumbrel.Presentation;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;

namespace Lumbrel.Content.Tests;

/// <summary>Levels played to their end on the shipped scenes, by clicks on what is legal.</summary>
public sealed class WholeMatchTests
{
    /// <summary>What a player of average patience does; endless levels end there.</summary>
    private const int MostActions = 120;

    private ShippedGame _game = null!;

    private static LuGameLogic Logic => ZoGlobals.Instance.Get<LuPuzzleController>().Logic;

    private static IEnumerable<string> AllLevels => Directory.GetFiles(
        Path.Combine(AppContext.BaseDirectory, (string)AppContext.GetData("Lumbrel.Package")!, "Config/Puzzles"), "*.zoconfig").Select(static file => Path.GetFileNameWithoutExtension(file)).Order();

    [SetUp]
    public void Start()
    {
        _game = new ShippedGame();
        LuPlayerManager.Data.TutorialFlags.SetCompleted("MainTutorial");
    }

    [TearDown]
    public void End() => _game.Dispose();

    [TestCase("S01")]
    public void AMatchGoesToItsTally(string level) => Play(level);

    [Explicit("takes minutes: for changes to scenes, states or many levels")]
    [TestCaseSource(nameof(AllLevels))]
    public void EveryLevelGoesToItsTally(string level) => Play(level);

    private void Play(string name)
    {
        var level = LuGameConfig.Instance.LevelTable.GetValue(name, null)?.Value ?? throw new ArgumentException($"There is no level {name}.");
        _game.Test.Draws.Enqueue(name.Sum(static letter => letter));
        _game.Go(new LuStateIntroducingPuzzle(), LuProgressSpot.SpotFromConfigLevel(level), LuStateShowingLevelRules.Name);
        _game.Click(ShippedGame.View<LuPuzzleRulesDialog>().PlayButton);
        WaitForTurn();
        for (int action = 0; _game.State == LuStateWaitingForAction.Name; action++)
        {
            Act(action);
            WaitForTurn();
            Assert.That(_game.Test.Errors, Is.Empty, $"action {action}, {Logic.Board.Score} points");
        }
        _game.RunUntil("LuStateShowingFinalTally");
        _game.Wait(6f);
        _game.Click(ShippedGame.View<LuRollupDialog>().OKButton, next: "Skillz UI");
        Assert.That(_game.Test.Errors, Is.Empty);
    }

    private void Act(int number)
    {
        var hud = ShippedGame.View<LuPuzzleHudView>();
        var moves = Logic.GetLegalMoves(includeBursts: true);
        if (number >= MostActions || (moves.Count == 0 && hud.ShowingPayForSpins))
        {
            if (hud.ShowingPayForSpins)
            {
                _game.Click(hud.EndButton);
                return;
            }
            _game.Click(hud.PauseButton);
            _game.Wait(1.5f);

            // The time may have run out in this very moment.
            if (_game.State == "Pause Dialog")
                _game.Click(ShippedGame.View<LuPauseDialogView>().QuitButton);
            return;
        }
        _game.Click(moves.Count == 0 ? hud.SpinButton : FindSquare(moves[number * 7 % moves.Count]));
    }

    private static IZoButton FindSquare(ZoPointInt2d square) => ShippedGame.View<LuBoardView>().Buttons.First(
        button => button.Object.Get<LuBoardButtonTraits>() is { } place && place.X == square.X && place.Y == square.Y);

    /// <summary>Until the player may act again, or the tally comes.</summary>
    private void WaitForTurn()
    {
        for (int frames = 0; frames < 1800; frames++)
        {
            _game.Step();
            if (_game.State is LuStateWaitingForAction.Name or "LuStateShowingFinalTally")
                return;
        }
        Assert.Fail($"After a minute the game is still in {_game.State}.\n{string.Join("\n", _game.Test.Errors)}");
    }
}
