using Lumbrel.Rules;
using Zorlane.Engine.Core;
using Zorlane.Host;
using static Lumbrel.Presentation.LuMatchController.MatchProgressData;

namespace Lumbrel.Presentation;

/// <summary>
/// Plays back one tree of results: a match, pieces collected at the bottom of the board, a blow of the hammer, or the effects of
/// a new burst. The rules have already changed the board, and the tree contains the time for each piece. Several controllers can
/// run at the same time.
/// </summary>
public sealed partial class LuMatchController
{
    private readonly LuMoveResults _matchingResults;
    private readonly LuBackgroundView _backgroundView;
    private readonly LuBoardView _puzzleBoardView;
    private readonly LuPuzzleHudView _puzzleHudView;
    private readonly LuPuzzleController _controller;
    private readonly LuRollupDialog? _rollupDialog;

    private readonly List<MatchProgressData> _allMatches = [];

    /// <summary>Changes of the board that get no record, because a match isn't meant to have them.</summary>
    private readonly List<LuMoveResults> _unshown = [];

    /// <summary>The results of records that ended early.</summary>
    private readonly List<LuMoveResults> _skipped = [];

    /// <summary>The matched tappable pieces, for the dialog that shows them again.</summary>
    private readonly List<LuGemPiece> _sourcePieces = [];
    private readonly List<LuGemGroupView> _sourceGroups = [];

    private readonly Lap _lap = Lap.Start();
    private ZoLoopHandle? _loopHandle;
    private Holds _held;
    private bool _hasMadePowerup, _powerupAnimationFinished, _readyForNextState, _readyForGoalPresent;
    private bool _isFinished, _isKilled;

    /// <param name="moveResults">Owned by the controller from now on, because pieces may still be flying when the next state has
    /// begun.</param>
    /// <param name="burstCreationResults">The burst created by the match. It must not be disposed either.</param>
    /// <param name="rollupDialog">Collects the matched pieces, if given.</param>
    public LuMatchController(
        LuMoveResults moveResults,
        LuMoveResults? burstCreationResults,
        LuBackgroundView bgView,
        LuBoardView boardView,
        LuPuzzleHudView hudView,
        LuPuzzleController controller,
        LuRollupDialog? rollupDialog)
    {
        _matchingResults = moveResults;
        BurstCreationResults = burstCreationResults;
        _backgroundView = bgView;
        _puzzleBoardView = boardView;
        _puzzleHudView = hudView;
        _controller = controller;
        _rollupDialog = rollupDialog;

        controller.RemoveAllScoreFlashes();
        BuildRecords();
        _loopHandle = StartLoop(AnimatePiecesMatched, "Match Gems").CreateHandle();
        controller.AddMatchController(this);
        hudView.ScoreView.SetScore(controller.Logic.Board.Score, false);
    }

    /// <summary>The things that a waiting record delays.</summary>
    [Flags]
    private enum Holds
    {
        Nothing = 0,
        End = 1,
        NextState = 2,
        Goals = 4,
        All = End | NextState | Goals,
    }

    /// <summary>Its first action is the record of the new burst.</summary>
    public LuMoveResults? BurstCreationResults { get; }

    /// <summary>All records by time. Empty when the playback is over.</summary>
    internal IReadOnlyList<MatchProgressData> Records => _allMatches;

    private float Elapsed => _lap.Now;

    private bool HasNewBurst => BurstCreationResults?.GetNumberOfResultingActions() > 0;

    /// <summary>Whether the next state can begin. Pieces may still be flying to the goals or off the board.</summary>
    public bool IsReadyToAdvance() => _readyForNextState && (!HasNewBurst || (_hasMadePowerup && _powerupAnimationFinished));

    /// <summary>Whether changed goals can be shown, because no more pieces fly to the old ones.</summary>
    public bool IsReadyForGoalPresent() => _readyForGoalPresent;

    /// <summary>Stops the playback in its current state, at the end of a level.</summary>
    public void KillCoroutine()
    {
        _isKilled = true;
        foreach (var record in _allMatches)
            ReleaseTendril(record);
        End();
    }

    /// <summary>Ends everything early except for pieces that are leaving the board.</summary>
    public void CancelAnimationsEarly()
    {
        foreach (var record in _allMatches)
        {
            if (record.ProgressState is not (MatchProgressState.NonGoalAnimating or MatchProgressState.NonGoalCleanup))
                record.ProgressState = MatchProgressState.Done;
        }
    }

    /// <summary>
    /// Returns the records of a tree that are played back, by time. Before the sorting they are listed depth first, starting with
    /// the last child.
    /// </summary>
    public static List<LuMoveResults> GetFlattenedResultTree(LuMoveResults root)
    {
        var flat = new List<LuMoveResults>();
        var stack = new Stack<LuMoveResults>();
        stack.Push(root);
        while (stack.TryPop(out var result))
        {
            if (result is LuMoveResultsGemPieceDestroyed or LuMoveResultsGemPieceDamaged or LuMoveResultsGemPieceChanged
                or LuMoveResultsSquareHitByBurst or LuMoveResultsGemPieceCreated or LuMoveResultsGemPieceStunned)
                flat.Add(result);
            for (int i = 0; i < result.GetNumberOfResultingActions(); i++)
                stack.Push(result.ResultingAction(i));
        }
        LuMoveResults.StableSort(flat);
        return flat;
    }

    private static ZoLoopHandleCreator StartLoop(ZoUpdateLoop step, string name) =>
        ZoMasterLoopRunner.Instance.StartLoop(step, name, immediateFirstStep: true, ZoLoopPhase.Update);

    private static ZoLoopHandleCreator StartLoop(ZoCoroutine routine, string name) =>
        ZoMasterLoopRunner.Instance.StartLoop(routine, name, immediateFirstStep: true, ZoLoopPhase.Update);

    /// <summary>Performs one frame of the playback.</summary>
    private ZoYieldInstruction AnimatePiecesMatched()
    {
        if (_isFinished)
        {
            _matchingResults.Dispose();
            _allMatches.Clear();
            End();
            return ZoYield.Stop;
        }

        _held = Holds.Nothing;
        foreach (var record in _allMatches)
            Advance(record);
        AdvanceRockets();
        _isFinished = (_held & Holds.End) == 0;
        _readyForNextState |= (_held & Holds.NextState) == 0;
        _readyForGoalPresent |= (_held & Holds.Goals) == 0;

        if (_readyForNextState && _unshown.Count + _skipped.Count > 0)
            DrawWhatWasNotShown();

        // If no piece has flown into the burst by now, none will, and it still has to appear.
        if (_readyForNextState && HasNewBurst)
            MakePowerup();
        return ZoYield.Continue;
    }

    /// <summary>Corrects the board before the next state begins, which expects it as the rules have it.</summary>
    private void DrawWhatWasNotShown()
    {
        _controller.ShowWithoutAnimation(_unshown, nameof(LuMatchController));
        _unshown.Clear();
        _skipped.ForEach(_controller.Redraw);
        _skipped.Clear();
    }

    private void End()
    {
        _controller.RemoveMatchController(this);
        ZoLoopHandle.Release(ref _loopHandle);
    }
}
