using Lumbrel.Backend;
using Lumbrel.Presentation;
using Zorlane.Engine.Core;
using Category = Lumbrel.Rules.LuBoard.ScoreCategory;

namespace Lumbrel.Flow;

/// <summary>Removes a level and reports its score to the tournament.</summary>
public sealed class LuStatePuzzleEnd(bool likedLevel) : ZoState
{
    public override string GetName() => "End Puzzle";

    public override ZoYieldInstruction? DoStart(string prevStateName, object? dataFromPrevState)
    {
        var hud = ZoSceneManager.FindSceneView<LuPuzzleHudView>();
        var board = ZoSceneManager.FindSceneView<LuBoardView>();
        var reels = ZoSceneManager.FindSceneView<LuReelView>();
        hud.DisableButtons();
        board.DisableButtons();
        reels.DisableButtons();

        var controller = ZoGlobals.Instance.Get<LuPuzzleController>();
        int score = controller.Logic.Board.Score;
        controller.KillAllMatchControllers();
        controller.RemoveAllScoreFlashes();
        ZoGlobals.Instance.Remove<LuPuzzleController>();
        Report(controller, hasQuit: dataFromPrevState == LuStatePauseDialog.QuitButtonPressed);

        var rollup = ZoSceneManager.FindSceneView<LuRollupDialog>();
        rollup.LikeToggle.SetIsOn(false);
        rollup.SetVisible(false);
        hud.RemoveVeil();
        hud.BoostAnimator.StartState(LuBoostAnimator.AnimationState.UndoVictoryMode, 0f).Forget();

        // If the player gives up during a lesson, its bubble is still visible.
        ZoSceneManager.FindSceneView<LuTutorialBubbleManager>().InstantHideBubbles();
        board.SetVisible(false);
        reels.SetVisible(false);
        hud.SetVisible(false);
        ZoSceneManager.FindSceneView<LuBackgroundView>().SkyScrollPlayableDirector.Play();
        ZoSceneManager.FindSceneView<LuScreenTransitionView>().AnimateOpen().Forget();
        return ZoStateYield.StartState(new LuStateSkillzUI(), score);
    }

    private void Report(LuPuzzleController controller, bool hasQuit)
    {
        var logic = controller.Logic;
        var spot = logic.CurrentSpot ?? LuProgressSpot.NoSpot();
        string level = spot.GetConfigFileName();
        int complexity = (int)spot.SelectedLevelSet, score = logic.Board.Score;
        int timeScore = logic.Board.SubScores[(int)Category.TimeBonus], spinsScore = logic.Board.SubScores[(int)Category.DealsRemaining];
        int player1 = LuPuzzlePlayer.GetPlayerId(0), player2 = LuPuzzlePlayer.GetPlayerId(1);

        var analytics = LuAnalytics.Instance;
        if (!logic.IsWon() && hasQuit)
            analytics.LogLevelQuit(level, spot.LevelNumber, complexity, score, timeScore, spinsScore, logic.SpinsBought, logic.NumReelClears, player1, player2, logic.Seed);
        else if (!logic.IsWon())
            analytics.LogLevelFail(level, spot.LevelNumber, complexity, score, timeScore, spinsScore, logic.SpinsBought, logic.NumReelClears, player1, player2, logic.Seed);
        analytics.LogLevelComplete(level, spot.LevelNumber, complexity, score, timeScore, spinsScore, logic.SpinsBought, logic.NumReelClears, player1, player2, logic.Seed);
        if (likedLevel)
            analytics.LogLevelLike(level, spot.LevelNumber, complexity, score);
    }
}
