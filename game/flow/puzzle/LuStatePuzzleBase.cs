using System.Numerics;
using Lumbrel.Backend;
using Lumbrel.Data;
using Lumbrel.Presentation;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;

namespace Lumbrel.Flow;

/// <summary>
/// The base of all states during a puzzle. It provides the views and the controller, registers the buttons, and pauses the game
/// if the player returns to it in the middle of a level.
/// </summary>
public abstract partial class LuStatePuzzleBase : ZoState
{
    private const float ResumeWatchInterval = 0.1f;

    private bool _triggerPauseOnResume;

    protected LuBackgroundView _backgroundView = null!;
    protected LuPuzzleHudView _puzzleHudView = null!;
    protected LuReelView _puzzleReelView = null!;
    protected LuBoardView _puzzleBoardView = null!;
    protected LuTutorialBubbleManager _tutorialBubbleManager = null!;
    protected LuPuzzleController _controller = null!;

    protected static GameHost Host => GameHost.Current;

    protected LuGameLogic Logic => _controller.Logic;

    private ZoSceneView[] Views => [_puzzleHudView, _puzzleReelView, _puzzleBoardView, _tutorialBubbleManager];

    public override ZoYieldInstruction? DoStart(string prevStateName, object? dataFromPrevState)
    {
        FindViews();
        _controller = ZoGlobals.Instance.Get<LuPuzzleController>();
        TakeButtons();
        _puzzleHudView.SpinCountIndicator.Active = !Logic.InfiniteSpins;

        ZoApplication.Instance.ApplicationResumed += OnApplicationResumed;
        ZoApplication.Instance.ApplicationQuit += OnApplicationQuit;
        StartLoop(WaitForAppResume, "WaitForAppResume", immediateFirstStep: false, ZoLoopPhase.Update);
        WatchStory();
        return ZoYield.ContinueImmediately;
    }

    public override void DoPause(string nextStateName)
    {
        // A player who opens a dialog right after returning needs no second pause behind it.
        _triggerPauseOnResume = false;
        base.DoPause(nextStateName);
    }

    public override ZoYieldInstruction? DoResume(string prevStateName, object? dataFromPrevState)
    {
        TakeButtons();
        return base.DoResume(prevStateName, dataFromPrevState);
    }

    public override void DoStop(string nextStateName)
    {
        base.DoStop(nextStateName);
        ZoApplication.Instance.ApplicationResumed -= OnApplicationResumed;
        ZoApplication.Instance.ApplicationQuit -= OnApplicationQuit;
        ForgetStory();

        // Many states end before the next check.
        if (_triggerPauseOnResume)
            StandStill();
    }

    public override ZoYieldInstruction? DoProcessButtonClick(IZoButton button)
    {
        if (button == _puzzleHudView.ResumeButton)
        {
            Host.Clock.TimeScale = 1f;
            _puzzleHudView.PauseResumePanel.Active = false;
            _puzzleBoardView.PutAway(false);

            // The player has had the pause that they asked for just before leaving.
            if (_controller.PressedAhead == _puzzleHudView.PauseButton)
                _controller.PressedAhead = null;
        }
        else if (button == _puzzleHudView.ShifterButton || button == _puzzleHudView.HammerButton)
        {
            button.SetIsOn(false);
        }
        else if (button != _puzzleHudView.SpinButton && _puzzleHudView.Buttons.Contains(button))
        {
            PressAhead(button);
        }
        return ZoYield.ContinueImmediately;
    }

    protected void FindViews()
    {
        _backgroundView = ZoSceneManager.FindSceneView<LuBackgroundView>();
        _puzzleHudView = ZoSceneManager.FindSceneView<LuPuzzleHudView>();
        _puzzleReelView = ZoSceneManager.FindSceneView<LuReelView>();
        _puzzleBoardView = ZoSceneManager.FindSceneView<LuBoardView>();
        _tutorialBubbleManager = ZoSceneManager.FindSceneView<LuTutorialBubbleManager>();
    }

    /// <summary>Draws the board and the reels from scratch, as the rules have them.</summary>
    protected void DrawBoards()
    {
        _puzzleBoardView.RenderBoard(Logic.Board, CalculateCentering(out var reelCentering));
        _puzzleReelView.RenderBoard(Logic.Reels, reelCentering);
    }

    protected Vector3 CalculateCentering(out Vector3 reelCentering) =>
        _puzzleBoardView.CalculateCentering(Logic.Board, autoCenter: !Logic.OverrideBoardPosition, Logic.OverriddenBoardPosition, out reelCentering);

    /// <summary>The pointer's position in the world, at this depth.</summary>
    protected static Vector3 GetPointer(float z) => Host.Screen.MainCamera?.ToWorld(Host.Pointer.Pixels, z) ?? Vector3.Zero;

    /// <summary>Removes a used consumable from the player's stock.</summary>
    protected void CountOff(ConsumableType type)
    {
        var spot = Logic.CurrentSpot ?? LuProgressSpot.NoSpot();
        LuPlayerManager.Data.DecrementPowerups(type, spot.GetLocation(), spot.GetLevelKey(), Logic.GetLevelAnalyticsData(), continueTokenNumber: 0);
    }

    private void OnApplicationResumed(object? sender, EventArgs eventArgs)
    {
        if (Logic.HasPerformedOneSpin && !Logic.HasCompletedLevel && !_puzzleHudView.PuzzleTimer.IsPaused && !_puzzleHudView.ShowingPayForSpins)
            _triggerPauseOnResume = true;
    }

    private ZoYieldInstruction WaitForAppResume()
    {
        if (_triggerPauseOnResume)
            StandStill();
        return ZoYield.WaitForSecondsUnscaled(ResumeWatchInterval);
    }

    private void StandStill()
    {
        _triggerPauseOnResume = false;
        Host.Clock.TimeScale = 0f;
        _puzzleHudView.PauseResumePanel.Active = true;
        _puzzleBoardView.PutAway(true, instantly: true);
    }
}
