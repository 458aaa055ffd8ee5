using System.Globalization;
using System.Linq;
using Lumbrel.Flow;
using Lumbrel.Presentation;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Desktop;

/// <summary>
/// The program's side of the automated play test (<c>.ci/play</c>): prints where to press next, as "X Y" in pixels from the
/// window's upper left corner, and the test presses there with a real pointer. At the final tally of a match it ends the game.
/// The test fails if the game ends before that, or if an error was logged.
/// </summary>
internal sealed class PlayTest
{
    private const double SecondsToSettle = 0.1, SecondsToAnswer = 3;

    /// <summary>A lucky match may last very long. After this time the match is ended from the pause dialog, as a player could.</summary>
    private const double SecondsToPlay = 75;

    private readonly GameHost _host;
    private readonly TextWriter _output;
    private SceneObject? _target;
    private double _writesAt;
    private bool _hasArrived, _hasFailed;

    public PlayTest(GameHost host, TextWriter output)
    {
        (_host, _output) = (host, output);
        host.Log.Received += (_, _, kind) => _hasFailed |= kind is LogKind.Error or LogKind.Exception;
    }

    public bool HasSucceeded => _hasArrived && !_hasFailed;

    /// <summary>The name of the game's current state, or null before the first one.</summary>
    internal static string? State => ZoApplication.HasInstance() ? ZoApplication.Instance.StateMachine.TryPeekStateStack()?.GetName() : null;

    /// <summary>Call this after each frame.</summary>
    public void Look()
    {
        var target = FindNext();
        if (target != _target)
            (_target, _writesAt) = (target, _host.Clock.Now + SecondsToSettle);
        if (target is null || _host.Clock.Now < _writesAt)
            return;
        if (State == nameof(LuStateShowingFinalTally))
        {
            _hasArrived = true;
            _host.Quit();
            return;
        }
        var pixels = _host.Screen.Find(target.Transform);
        _output.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{(int)pixels.X} {_host.Screen.Height - (int)pixels.Y}"));
        _writesAt = _host.Clock.Now + SecondsToAnswer;
    }

    /// <summary>Returns the button that the game is waiting for, or null if it isn't waiting for the player.</summary>
    private SceneObject? FindNext()
    {
        var button = State switch
        {
            "Main Menu" => Find<LuStartDialogView>()?.PlayButton,
            LuStateTutorialDialog.Name => Find<LuTutorialDialogView>()?.CancelButton,
            LuStateShowingLevelRules.Name => Find<LuPuzzleRulesDialog>()?.PlayButton,
            LuStateWaitingForAction.Name => FindMove(),
            "Pause Dialog" => Find<LuPauseDialogView>()?.QuitButton,
            nameof(LuStateShowingFinalTally) => Find<LuRollupDialog>()?.OKButton,
            _ => null,
        };
        return button is null ? _host.Scenes.FindObject(TournamentScreen.Simple) : button.interactable ? button.Object : null;
    }

    /// <summary>Returns a square to shoot if there is one, else the spin button, and at last the end button.</summary>
    private IZoButton FindMove()
    {
        var hud = Find<LuPuzzleHudView>()!;
        if (_host.Clock.Now > SecondsToPlay)
            return hud.PauseButton;
        var moves = ZoGlobals.Instance.Get<LuPuzzleController>().Logic.GetLegalMoves(includeBursts: true);

        // A tutorial may allow only one of the moves.
        if (moves.Count > 0)
            return Find<LuBoardView>()!.Buttons.First(button => button.interactable && button.Object.Get<LuBoardButtonTraits>() is { } place && moves.Contains(new ZoPointInt2d(place.X, place.Y)));
        return hud.ShowingPayForSpins ? hud.EndButton : hud.SpinButton;
    }

    /// <summary>Returns null while the state has begun but its scene isn't loaded yet.</summary>
    private T? Find<T>() where T : ZoSceneView => _host.Scenes.FindAny<T>();
}
