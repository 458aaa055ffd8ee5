using System.Globalization;
using System.Linq;
using Lumbrel.Flow;
using Lumbrel.Presentation;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Desktop;

/// <summary>
/// Directs the robot of <c>.ci/play</c> through one whole match: prints the next position to press as "X Y", in pixels from the
/// window's upper left corner. It ends the game at the tally. A game that ends earlier, or after an error, counts as failed.
/// </summary>
internal sealed class Guide
{
    private const double SecondsToSettle = 0.1, SecondsToAnswer = 3;

    /// <summary>Some matches last long. After this time it gives up in the pause, as a player can.</summary>
    private const double SecondsToPlay = 75;

    private readonly GameHost _host;
    private readonly TextWriter _output;
    private SceneObject? _target;
    private double _tellsAt;
    private bool _hasArrived, _hasFailed;

    public Guide(GameHost host, TextWriter output)
    {
        (_host, _output) = (host, output);
        host.Log.Received += (_, _, kind) => _hasFailed |= kind is LogKind.Error or LogKind.Exception;
    }

    public bool HasSucceeded => _hasArrived && !_hasFailed;

    private static string? State => ZoApplication.HasInstance() ? ZoApplication.Instance.StateMachine.TryPeekStateStack()?.GetName() : null;

    /// <summary>Call this after each frame.</summary>
    public void Look()
    {
        var target = FindNext();
        if (target != _target)
            (_target, _tellsAt) = (target, _host.Clock.Now + SecondsToSettle);
        if (target is null || _host.Clock.Now < _tellsAt)
            return;
        if (State == nameof(LuStateShowingFinalTally))
        {
            _hasArrived = true;
            _host.Quit();
            return;
        }
        var pixels = _host.Screen.Find(target.Transform);
        _output.WriteLine(string.Create(CultureInfo.InvariantCulture, $"{(int)pixels.X} {_host.Screen.Height - (int)pixels.Y}"));
        _tellsAt = _host.Clock.Now + SecondsToAnswer;
    }

    /// <summary>The object to press next, or null if the game isn't waiting for the player.</summary>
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

    /// <summary>Returns a shot while there is one, or else a spin, until there are none left.</summary>
    private IZoButton FindMove()
    {
        var hud = Find<LuPuzzleHudView>()!;
        if (_host.Clock.Now > SecondsToPlay)
            return hud.PauseButton;
        var moves = ZoGlobals.Instance.Get<LuPuzzleController>().Logic.GetLegalMoves(includeBursts: true);

        // A lesson may allow only one of them.
        if (moves.Count > 0)
            return Find<LuBoardView>()!.Buttons.First(button => button.interactable && button.Object.Get<LuBoardButtonTraits>() is { } place && moves.Contains(new ZoPointInt2d(place.X, place.Y)));
        return hud.ShowingPayForSpins ? hud.EndButton : hud.SpinButton;
    }

    /// <summary>A state may start before its scene is loaded.</summary>
    private T? Find<T>() where T : ZoSceneView => _host.Scenes.FindAny<T>();
}
