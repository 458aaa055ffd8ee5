using System.Globalization;
using System.Linq;
using Lumbrel.Backend;
using Lumbrel.Flow;
using Lumbrel.Presentation;
using Lumbrel.Rules;
using Zorlane.Host;

namespace Lumbrel.Content.Tests;

/// <summary>
/// Keeps the books of a match frame by frame, as a suspicious player would: points, spins, time, what can be seen while the clock
/// stands, and the result. Everything that doesn't add up is listed.
/// </summary>
internal sealed class MatchBooks
{
    /// <summary>Flying pieces bring their points, then the score counts up. In seconds.</summary>
    private const float ScoreIsShownAfter = 4f;

    private const int FramesUntilCovered = 10;
    private const float LongestFrame = 1f / 3f;

    private readonly ShippedGame _game;
    private readonly Func<double, bool> _playFrame;
    private readonly LuGameLogic _logic = ShippedGame.Logic;
    private readonly LuPuzzleHudView _hud = ShippedGame.View<LuPuzzleHudView>();
    private readonly List<string> _faults = [];
    private readonly SceneObject _tray = ShippedGame.View<LuBoardView>().Object.GetAll<Transform>(below: true, withInactive: true).First(static part => part.Parent?.Name == "Empty Tray" && part.Name == "Tray").Object;
    private float _sinceLastPoints;
    private int _framesInPlayOrPause;

    public MatchBooks(ShippedGame game)
    {
        (_game, _playFrame) = (game, game.Test.PlayFrame);
        game.Test.PlayFrame = PlayFrame;
    }

    public IReadOnlyList<string> Faults => _faults;

    /// <summary>The match is over, and the tournament's screen is open.</summary>
    public void Close()
    {
        string[] reports = [.. _game.Test.Asked.Where(static call => call.StartsWith("ReportFinalScore", StringComparison.Ordinal))];
        int record = LuPlayerManager.Data.AllTimeBestScore;
        Check(reports is [var report] && report == $"ReportFinalScore {_logic.Board.Score}", $"{_logic.Board.Score} points, but {string.Join(", ", reports)}");
        Check(record == Math.Max(1, _logic.Board.Score), $"{_logic.Board.Score} points, but a record of {record}");
    }

    private bool PlayFrame(double seconds)
    {
        var before = Read();
        bool goesOn = _playFrame(seconds);
        Compare(before, Read());
        return goesOn;
    }

    private Entry Read()
    {
        bool isPlayed = _logic.HasPerformedOneSpin && !_logic.HasCompletedLevel;
        bool isStopped = _game.State is "Pause Dialog" or "Options Dialog" or LuStateTutorialDialog.Name or LuStateShowingLevelRules.Name || _game.Test.Host.Clock.TimeScale == 0f;
        return new(_game.Test.Host.Clock.Frame, isPlayed, isStopped, _hud.PuzzleTimer.GetRemainingTime(), _logic.Board.Score, _logic.SpinsBought, _logic.GetPayForSpinScore());
    }

    private void Compare(in Entry before, in Entry after)
    {
        float passed = after.Frame == before.Frame ? 0f : _game.Test.Host.Clock.Delta; // no frame is played while the window is minimised
        if (before.IsPlayed && after.IsPlayed && before.IsStopped == after.IsStopped)
            Check(MathF.Abs(before.TimeLeft - after.TimeLeft - (after.IsStopped ? 0f : passed)) < 0.001f, $"{before.TimeLeft} s left, then {after.TimeLeft}, after {passed} s");
        _framesInPlayOrPause = before.IsStopped == after.IsStopped ? _framesInPlayOrPause + 1 : 0;
        Check(_framesInPlayOrPause < FramesUntilCovered || _tray.Active == after.IsStopped, after.IsStopped ? "the board can be studied" : "the board is covered");
        Check(after.TimeLeft > -LongestFrame || _game.State is not (LuStateWaitingForAction.Name or LuStateShowingPotentialMove.Name or LuStateShowingPotentialMoveFromReel.Name), "the time is over, and the match isn't");

        if (!after.IsPlayed)
            return;
        int paid = Math.Max(0, before.Score - after.Score);
        Check(paid == (after.SpinsBought - before.SpinsBought) * before.Price, $"{paid} points for {after.SpinsBought - before.SpinsBought} spins of {before.Price}");

        _sinceLastPoints = before.Score == after.Score ? _sinceLastPoints + passed : 0f;
        string shown = after.Score.ToString("N0", CultureInfo.CurrentCulture);
        Check(_sinceLastPoints < ScoreIsShownAfter || _hud.ScoreView.Text.Text == shown, $"{shown} points, but {_hud.ScoreView.Text.Text} are shown");
    }

    private void Check(bool addsUp, string fault)
    {
        if (!addsUp && _faults.Count < 10)
            _faults.Add($"{_game.State}: {fault}");
    }

    private readonly record struct Entry(int Frame, bool IsPlayed, bool IsStopped, float TimeLeft, int Score, int SpinsBought, int Price);
}
