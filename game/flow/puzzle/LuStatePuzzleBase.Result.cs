using Lumbrel.Backend;
using Lumbrel.Data;
using Lumbrel.Presentation;
using Category = Lumbrel.Rules.LuBoard.ScoreCategory;

namespace Lumbrel.Flow;

/// <summary>The result of a match counts from the moment the match has ended, even if the player closes the game before seeing it.</summary>
public abstract partial class LuStatePuzzleBase
{
    /// <summary>
    /// Whether nothing that the player does can change the result any more. The clock may have been stopped just as the time ran out,
    /// which <see cref="IsTimeUp"/> doesn't notice.
    /// </summary>
    private bool HasEnded => Logic.HasCompletedLevel || Logic.IsWon() || _puzzleHudView.PuzzleTimer.GetRemainingTime() < 0f;

    /// <summary>Stops the clock, adds the bonuses and saves the records. Only the first call for a match has an effect.</summary>
    protected void CountResult()
    {
        if (_controller.Record is not null)
            return;
        Logic.HasCompletedLevel = true;
        _puzzleHudView.PuzzleTimer.Pause();
        AddBonuses();
        var player = LuPlayerManager.Data;
        int score = Logic.Board.Score;
        _controller.Record = player.UpdateAllTimeBestScore(score) ? LuPuzzleController.ScoreRecord.AllTime
            : player.UpdateDailyBestScore(score) ? LuPuzzleController.ScoreRecord.Day
            : LuPuzzleController.ScoreRecord.None;
        LuPlayerManager.SaveCurrentPlayer();
    }

    private void AddBonuses()
    {
        var scoring = LuGameConfig.Instance.ScoringTable;
        int multiplier = Logic.Board.GetComplexityMultiplier();
        int seconds = Math.Max(0, (int)_puzzleHudView.PuzzleTimer.GetRemainingTime());
        Logic.Board.AddScore(multiplier * seconds * scoring.BonusPerSecond, Category.TimeBonus);
        if (!Logic.IsWon())
            return;
        Logic.Board.AddScore(multiplier * Logic.SpinsRemaining * LuSkillzMatchDelegate.Instance.GetNumber("SpinBonus", scoring.BonusPerUnusedSpin), Category.DealsRemaining);
        Logic.Board.AddScore(Logic.GetVictoryBonus(), Category.VictoryBonus);
    }

    /// <summary>A match that is still being played is given up without a result.</summary>
    private void OnApplicationQuit(object? sender, EventArgs eventArgs)
    {
        // The move that meets the last goal has won the match, even if the player doesn't wait for its end.
        if (Logic.IsAboutToWin())
            Logic.CheckGameOver().Dispose();
        // The level's rules are a puzzle state on top of another one, and the event reaches both.
        if (!HasEnded || _controller.IsReported)
            return;
        _controller.IsReported = true;
        CountResult();
        Host.Services.Tournament.ReportFinalScore(Logic.Board.Score);
    }
}
