using Lumbrel.Backend;
using Lumbrel.Data;
using Lumbrel.Presentation;
using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Zorlane.Engine.Media;
using Zorlane.Host;
using BoostState = Lumbrel.Presentation.LuBoostAnimator.AnimationState;

using LevelSet = Lumbrel.Backend.LuProgressSpot.LevelSet;
using SquareState = Lumbrel.Presentation.LuBoardSquareAnimator.AnimationState;

namespace Lumbrel.Flow;

/// <summary>Starts a level: loads it, connects the views and presents the board. New players see the tutorial first.</summary>
public sealed partial class LuStateIntroducingPuzzle : LuStatePuzzleBase
{
    public const string Name = "Start Puzzle";

    internal const string TutorialFlag = "MainTutorial";
    private const int FirstLevelMusic = 2;

    /// <summary>Passed to the tutorial dialog if it is shown before a puzzle.</summary>
    public static readonly object PuzzleStartObject = new();

    private LuScreenTransitionView _transitionView = null!;
    private ZoPrefabPoolManager _poolManager = null!;
    private bool _playingTutorial;
    private LuProgressSpot? _wantedSpot;

    /// <summary>Whether the next puzzle is a new player's first one, which explains the game in the first level.</summary>
    public static bool IsLesson => LuGameConfig.Instance.ShowTutorialOnInstall && !LuPlayerManager.Data.TutorialFlags.IsCompleted(TutorialFlag);

    protected override bool LeadsToTurn => false;

    public override string GetName() => Name;

    /// <param name="prevStateName">Nothing depends on it.</param>
    /// <param name="dataFromPrevState">The level's spot; anything else means the player's current one.</param>
    public override ZoYieldInstruction? DoStart(string prevStateName, object? dataFromPrevState)
    {
        var player = LuPlayerManager.Data;
        player.PuzzlesStarted.Value++;
        _wantedSpot = dataFromPrevState as LuProgressSpot;
        _playingTutorial = IsLesson;
        LuGameConfig.Instance.PuzzleRefreshRate.Value?.Apply();

        FindViews();
        _transitionView = ZoSceneManager.FindSceneView<LuScreenTransitionView>();
        _poolManager = ZoGlobals.Instance.Get<ZoPrefabPoolManager>();
        _backgroundView.SkyScrollPlayableDirector.Pause();
        PlayRandomMusic();

        _controller = new LuPuzzleController(
            _puzzleBoardView, _puzzleReelView, _puzzleHudView.GoalList, _puzzleHudView.SpinButton.Object, _puzzleHudView.HammerButton.Object,
            _puzzleHudView.ShifterButton.Object, _tutorialBubbleManager, _puzzleHudView);
        ZoGlobals.Instance.Set(_controller);
        _controller.Logic = new LuGameLogic(LuPuzzlePlayer.GetFacts(), LuPuzzlePlayer.Reports) { ReallyPlaying = true };

        WatchStory();
        ActivateViews();
        if (!TryLoadLevel())
            return LeaveWithoutLevel();
        CachePrefabs();
        UndoVictory();
        DrawBoards();
        _puzzleReelView.HighlightedColumn = -1;
        SetUpHud();
        player.PuzzleAttempts.Value++;
        if (Logic.LevelDefinition.GetNamedEvent(Logic.GoalEventName) is { } goal)
            PresentGoal(goal);
        _controller.UpdateCustomAnimations(
            Logic.CustomAnimations_LevelLoad, Logic.CustomAnimationTargets_LevelLoad, Logic.CustomAnimationWaits_LevelLoad,
            Logic.CustomAnimationTrickCount_LevelLoad, Logic.CustomAnimationTrickOffset_LevelLoad);
        _puzzleHudView.SetSpinCount(Logic.SpinsRemaining, animate: true);
        HideSpinButton();

        return _playingTutorial
            ? ZoStateYield.PushState(new LuStateTutorialDialog(LuGameConfig.Dialogs.TutorialDialog.ValueNotNull, Logic), PuzzleStartObject)
            : Play(RunIntroAnimations, "Run intro animations");
    }

    public override ZoYieldInstruction? DoResume(string prevStateName, object? dataFromPrevState)
    {
        if (prevStateName == LuStateTutorialDialog.Name)
            Play(RunIntroAnimations, "Run intro animations");
        return base.DoResume(prevStateName, dataFromPrevState);
    }

    /// <summary>A completed puzzle may have left its music playing. Every level chooses its own.</summary>
    private void PlayRandomMusic()
    {
        var sound = ZoSoundManager.Instance;
        bool isFirst = sound.MusicGroup is null;
        if (isFirst && ZoSceneManager.HasSceneView<LuStartDialogView>() && ZoSceneManager.FindSceneView<LuStartDialogView>().MusicGroup is { } music)
            sound.InitializeMusic(music);
        if (sound.MusicGroup?.MusicUnits is not { Count: > FirstLevelMusic } units)
            return;
        int cue = Host.Random.Next(FirstLevelMusic, units.Count);
        if (isFirst)
            sound.PlayMusic(cue, loop: true);
        else
            sound.SetCurrentMusic(cue, loop: true);
    }

    private void ActivateViews()
    {
        _puzzleHudView.Activate();
        _puzzleHudView.TopHudAnimator.Object.Active = true;
        _puzzleHudView.BottomHudAnimator.Object.Active = true;
        foreach (var view in (ReadOnlySpan<ZoSceneView>)[_puzzleBoardView, _puzzleReelView, _tutorialBubbleManager, _transitionView])
            view.Activate();
        _transitionView.SetToClosed();
        _tutorialBubbleManager.InstantHideBubbles();
        _puzzleHudView.EnableButtons();
        _puzzleHudView.RestoreSpinButton();
        _puzzleHudView.SpinButton.Object.GetBelow<Animator>(withInactive: true)?.Play(NameHash.Of("Disabled"), normalizedTime: 1f);
        _puzzleHudView.DisableSpinButton().Forget();
        _puzzleBoardView.DisableButtons();
        _puzzleReelView.DisableButtons();
    }

    /// <summary>
    /// Loads the requested level, or the first one if that fails. Returns false if both fail. Both players of a match get the
    /// same seed here, so they play the same game.
    /// </summary>
    private bool TryLoadLevel()
    {
        int seed = Host.Services.Tournament.DrawNumber(0, int.MaxValue);
        ZoDebug.LogProd("Seed initially set to " + seed);
        Logic.SetSeed(seed);

        var first = LuProgressSpot.SpotFromLevelNumber(1, LevelSet.Simple);
        var spot = _playingTutorial ? first : _wantedSpot ?? LuProgressSpot.CurrentSpot();
        foreach (var candidate in (ReadOnlySpan<LuProgressSpot>)[spot, first])
        {
            if (candidate.GetConfigLevel() is not { } level)
            {
                ZoDebug.LogError("The list of a level set names a level that isn't there.");
                continue;
            }
            level.ReportFaults();
            try
            {
                Logic.LoadLevel(candidate);
                return true;
            }
            catch (InvalidDataException unplayable)
            {
                ZoDebug.LogException(unplayable);
            }
        }
        ZoDebug.LogError("No level can be loaded, not even the first one of the simple set. The match ends without a score.");
        return false;
    }

    /// <summary>Ends the match, so that the player returns to the menu through the tournament's screens.</summary>
    private ZoYieldInstruction LeaveWithoutLevel()
    {
        ZoGlobals.Instance.Remove<LuPuzzleController>();
        foreach (var view in (ReadOnlySpan<ZoSceneView>)[_puzzleHudView, _puzzleBoardView, _puzzleReelView])
            view.SetVisible(false);
        _transitionView.AnimateOpen().Forget();
        _backgroundView.SkyScrollPlayableDirector.Play();
        return ZoStateYield.StartState(new LuStateSkillzUI(), dataForNextState: 0);
    }

    private void UndoVictory()
    {
        for (int x = 0; x < _puzzleBoardView.Dimensions.X; x++)
        {
            for (int y = 0; y < _puzzleBoardView.Dimensions.Y; y++)
                _puzzleBoardView.GetSquareAnimator(x, y, 0).StartState(SquareState.UndoVictoryMode, 0f).Forget();
        }
        _puzzleHudView.BoostAnimator.StartState(BoostState.UndoVictoryMode, 0f).Forget();
        _puzzleHudView.RemoveVeil();
        _puzzleBoardView.PutAway(false, instantly: true);
        _puzzleHudView.PuzzleTimer.ResetTimer();
    }

    private void SetUpHud()
    {
        var player = LuPlayerManager.Data;
        _puzzleHudView.SpinButtonLabel.Text = LuGameConfig.Instance.SpinButtonText.LocalizedText ?? "";
        _puzzleHudView.SetShifterValue(player.GetPowerupTotal(ConsumableType.Shifter), Logic.InfiniteShifters);
        _puzzleHudView.SetHammerValue(player.GetPowerupTotal(ConsumableType.Hammer), Logic.InfiniteHammers);
        _puzzleHudView.ScoreView.SetScore(0, instantly: true);
        _puzzleHudView.PauseButton.Object.Active = true; // the last match may have used up its pauses
        _controller.RemoveAllScoreFlashes();

        var spot = Logic.CurrentSpot!;
        (player.PuzzleMode.Value, string caption) = spot.Mode switch
        {
            LuProgressSpot.GameMode.MainSequence => ("Main", spot.SelectedLevelSet.ToString()),
            LuProgressSpot.GameMode.TestSequence => ("Test", "TEST"),
            _ => ("Shelf", "SHELF"),
        };
        var set = new ZoDisplayText { EnglishText = caption, TextKey = "Tournament." + caption };
        _puzzleHudView.LevelNumberLabel.Text = FormattableString.Invariant($"{set.LocalizedText} {spot.LevelNumber}");

        _puzzleHudView.HammerButton.interactable = IsUsable(Logic.HammerButtonState, ruled: false);
        _puzzleHudView.ShifterButton.interactable = IsUsable(Logic.ShifterButtonState, ruled: false);
        bool hasTricks = spot.Mode != LuProgressSpot.GameMode.MainSequence;
        _puzzleHudView.HammerButton.Object.Active = hasTricks;
        _puzzleHudView.ShifterButton.Object.Active = hasTricks;
        SetBoardButtons(ruled: false);
    }
}
