using System.Linq;
using System.Numerics;
using Lumbrel.Flow;
using Lumbrel.Presentation;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Content.Tests;

/// <summary>
/// A hasty player presses anything, leaves in the middle of everything and returns. Nothing may fail, there must always be a next
/// move, and the books of the match must add up.
/// </summary>
public sealed class HastyPlayerTests
{
    private const int Presses = 40;
    private const float LongestWait = 30f;

    /// <summary>In seconds. Many matches last until the time is over.</summary>
    private const int LongestThought = 120;

    private static readonly string[] _levels = ["S17", "M07", "C04", "C12", "T02", "S12", "M16"];

    [Test]
    public void ThereIsAlwaysANextMove()
    {
        for (int seed = 1; seed <= LongRun.Rounds(1); seed++)
        {
            using var game = new ShippedGame();
            var choices = new ZoRandomGenerator(seed);

            // Spins are few and cheap, so that many are bought.
            ShippedGame.SetParameters(new() { ["OverrideSpins"] = "1", ["SpinCost"] = "100" });
            if (seed % 2 == 0)
                game.Test.Resize(1280, 720);
            game.BeginLevel(_levels[seed % _levels.Length]);
            var books = new MatchBooks(game);
            for (int round = 0; round < 5 && game.State != "Skillz UI"; round++)
            {
                Think(game, choices);
                for (int i = 0; i < Presses && game.State != "Skillz UI"; i++)
                {
                    Press(game, choices);
                    game.Step(choices.Range(1, 20));
                }
                FindNextMove(game, choices);
            }
            if (game.State != "Skillz UI")
            {
                game.Wait(1f); // END takes presses only once it has unfolded
                game.FinishMatch();
            }
            books.Close();
            Assert.That(game.Errors.Concat(books.Faults), Is.Empty, $"seed {seed}");
        }
    }

    /// <summary>Looks at the preview of a move for a while before making it.</summary>
    private static void Think(ShippedGame game, ZoRandomGenerator choices)
    {
        var squares = ShippedGame.View<LuBoardView>().Buttons;
        game.Test.PointAt(squares[choices.Range(0, squares.Count)].Object);
        game.Test.SetPressed(isPressed: true);
        game.Test.Step(choices.Range(0, LongestThought * 4), 0.25);
        game.Test.SetPressed(isPressed: false);
    }

    private static void Press(ShippedGame game, ZoRandomGenerator choices)
    {
        switch (choices.Range(0, 12))
        {
            case 0:
                game.LeaveAndComeBack();
                break;
            case 1:
                game.Test.Tap(Key.Escape);
                break;
            case 2 or 3:
                game.Test.SetPressed(isPressed: choices.Range(0, 2) == 0);
                break;
            case 4:
                game.Test.Send(new(WindowEventKind.PointerMoved, new Vector2(choices.Range(0, game.Test.Host.Screen.Width), choices.Range(0, game.Test.Host.Screen.Height))));
                break;
            case 5 or 6 or 7 when game.State == LuStateWaitingForAction.Name:
                if (choices.Range(0, 4) == 0)
                    ShippedGame.LeaveToDo(0); // the next goal comes with this move
                game.BeginMove(choices);
                break;
            default:
                var buttons = game.Test.Host.Scenes.Loaded.SelectMany(static scene => scene.Roots).SelectMany(static root => root.GetAll<ZoButton>(below: true))
                    .Where(button => button.CanReact && (button.Object.Name != "Quit" || choices.Range(0, 8) == 0)).ToList();
                if (buttons.Count > 0)
                    game.Test.Tap(buttons[choices.Range(0, buttons.Count)].Object);
                break;
        }
    }

    /// <summary>Does everything needed to get back to the player's turn, and makes a move, unless the match is over.</summary>
    private static void FindNextMove(ShippedGame game, ZoRandomGenerator choices)
    {
        game.Test.SetPressed(isPressed: false);
        game.Wait(1f);
        var hud = ShippedGame.View<LuPuzzleHudView>();
        for (float waited = 0f; waited < LongestWait; waited++)
        {
            if (hud.PauseResumePanel.Active)
            {
                game.Click(hud.ResumeButton);
                game.Wait(1f); // the square below takes no second press at once
            }
            switch (game.State)
            {
                case "Skillz UI":
                    return;
                case LuStateWaitingForAction.Name when !hud.ShowingPayForSpins:
                    game.PlayMove(choices);
                    return;
                case LuStateWaitingForAction.Name:
                    game.Click(hud.PayForSpinsButton.interactable ? hud.PayForSpinsButton : hud.EndButton);
                    break;
                case LuStateShowingLevelRules.Name:
                    game.Click(ShippedGame.View<LuPuzzleRulesDialog>().PlayButton);
                    break;
                case "Pause Dialog" or "Options Dialog" or "Tutorial Dialog" or "LuStateShowingFinalTally":
                    game.Test.Tap(Key.Escape);
                    break;
            }
            game.Wait(1f);
        }
        Assert.Fail($"no next move in {game.State}");
    }
}
