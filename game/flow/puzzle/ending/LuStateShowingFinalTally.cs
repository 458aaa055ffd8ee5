using System.Globalization;
using System.Numerics;
using Lumbrel.Presentation;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;
using Category = Lumbrel.Rules.LuBoard.ScoreCategory;
using ScoreRecord = Lumbrel.Presentation.LuPuzzleController.ScoreRecord;
using RollupState = Lumbrel.Presentation.LuRollupAnimator.AnimationState;

namespace Lumbrel.Flow;

/// <summary>Counts the score with its bonuses up on the screen.</summary>
public sealed class LuStateShowingFinalTally : LuStateVictoryStep
{
    private const int MenuMusic = 0;

    /// <summary>In seconds. Escape pressed sooner was meant for what was there before.</summary>
    private const float TimeToNotice = 0.5f;

    // Bought spins were already subtracted from the gems' points, so they have no line.
    private static readonly RollupState[] _lines =
        [RollupState.ShowingGemScore, RollupState.ShowingVictoryScore, RollupState.ShowingSpinScore, RollupState.ShowingTimeScore, RollupState.ShowingTotalScore];

    private readonly double _shownAt = Host.Clock.Now;
    private object? _dataFromPrevState;
    private bool _isDismissed;

    public override string GetName() => "LuStateShowingFinalTally";

    public override ZoYieldInstruction? DoStart(string prevStateName, object? dataFromPrevState)
    {
        base.DoStart(prevStateName, dataFromPrevState)?.Forget();
        _dataFromPrevState = dataFromPrevState;
        _puzzleHudView.LowerVeil();
        FillDialog();
        _rollupDialog.DisableButtons();
        StartLoop(FollowEndingMusic, "Follow the ending music", immediateFirstStep: false, ZoLoopPhase.Update);
        return Play(RunMainAnimation, "Run main animation");
    }

    public override ZoYieldInstruction? DoProcessButtonClick(IZoButton button)
    {
        if (button == _rollupDialog.OKButton)
            Dismiss();
        return base.DoProcessButtonClick(button);
    }

    /// <summary>Players can also skip the sum with Escape.</summary>
    public override ZoYieldInstruction? DoProcessKeys()
    {
        if (ZoInput.Instance.GetKeyDown(ZoInput.AndroidBackButton, consume: true) && Host.Clock.Now - _shownAt >= TimeToNotice)
            Dismiss();
        return base.DoProcessKeys();
    }

    /// <summary>The next state only starts when the player presses a button. That has to work even if the animation fails.</summary>
    protected override ZoYieldInstruction? GoOn()
    {
        if (_isDismissed)
            return ZoStateYield.StartState(new LuStatePuzzleEnd(_rollupDialog.LikeToggle.GetIsOn()), _dataFromPrevState);
        _rollupDialog.EnableButtons();
        return null;
    }

    private void FillDialog()
    {
        var board = Logic.Board;
        string? levelName = Logic.CurrentSpot?.GetConfigLevel()?.LevelName.LocalizedText;
        _rollupDialog.DialogTitle.Text = string.IsNullOrEmpty(levelName) ? "Score" : levelName;
        Fill(_rollupDialog.GemScoreLabel, board.SubScores[(int)Category.PlayGems]);
        Fill(_rollupDialog.ExtraSpinsScoreLabel, board.SubScores[(int)Category.DealsRemaining]);
        Fill(_rollupDialog.TimeScoreLabel, board.SubScores[(int)Category.TimeBonus]);
        Fill(_rollupDialog.VictoryScoreLabel, board.SubScores[(int)Category.VictoryBonus]);
        Fill(_rollupDialog.ExtraDealScoreLabel, board.SubScores[(int)Category.ExtraDeals], sign: "-");
        Fill(_rollupDialog.TotalScoreLabel, board.Score);
        _rollupDialog.RecordBadgePanel.Active = false; // until its line comes
        _rollupDialog.AllTimeBestBadge.Active = _controller.Record == ScoreRecord.AllTime;
        _rollupDialog.DailyBestBadge.Active = _controller.Record == ScoreRecord.Day;
    }

    /// <summary>The line's animation makes the number visible.</summary>
    private static void Fill(RichLabel label, int score, string sign = "")
    {
        label.Text = sign + score.ToString("N0", CultureInfo.CurrentCulture);
        label.Transform.LocalScale = Vector3.Zero;
    }

    private IEnumerator<ZoYieldInstruction?> RunMainAnimation()
    {
        var animator = _rollupDialog.RollupAnimator;
        _rollupDialog.Activate();
        animator.OnDialogInAudio.Play();
        yield return _rollupDialog.StartInTransition();
        animator.OnDialogLandAudio.Play();
        foreach (var line in _lines)
            yield return animator.StartState(line, 0f);
        if (_controller.Record != ScoreRecord.None)
            yield return animator.StartState(RollupState.ShowingRecordBadge, 0f);
        _rollupDialog.EnableButtons();
    }

    /// <summary>The ending's music plays only once. After that, the menu's music plays until the player leaves.</summary>
    private static IEnumerator<ZoYieldInstruction> FollowEndingMusic()
    {
        while (ZoSoundManager.Instance.IsMusicPlaying)
            yield return ZoYield.Continue;
        ZoSoundManager.Instance.SetCurrentMusic(MenuMusic, loop: true);
    }

    private void Dismiss()
    {
        if (_isDismissed)
            return;
        _isDismissed = true;
        _rollupDialog.DisableButtons();
        Play(RunDismissAnimation, "Run dismiss animation");
        WatchStory();
    }

    private IEnumerator<ZoYieldInstruction?> RunDismissAnimation()
    {
        // The curtain usually closes while the dialog still folds, but not on a slow machine.
        yield return ZoSceneManager.FindSceneView<LuScreenTransitionView>().AnimateClosed().Then(_rollupDialog.StartOutTransition());
        yield return GoOn();
    }
}
