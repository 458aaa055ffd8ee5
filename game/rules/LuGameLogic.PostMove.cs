using Zorlane.Engine.Core;

namespace Lumbrel.Rules;

/// <summary>
/// Runs what happens between two moves: pieces that leave at the bottom, obstacles that act, patterns that were queued.
/// </summary>
public sealed partial class LuGameLogic
{
    private readonly List<PostMoveWork> _postMoveStages = [];

    /// <summary>Whether the obstacles have been told that the turn is over.</summary>
    private bool _hasAccumulatedPostMatchActions = true;

    /// <summary>Whether all stages of this move have run.</summary>
    private bool _hasDonePostMatchActions = true;

    /// <summary>Per stage: whether pieces must drop after it.</summary>
    public List<bool> StagesThatNeedPieceDrop { get; } = [true, false, false, false, false, false, false, false, false];

    /// <summary>Lets a piece act in a stage after the current move.</summary>
    public void SchedulePostMoveAction(PostMoveStage stage, PostMoveAction actionToTake, LuGemPiece source, object parameters)
    {
        while (_postMoveStages.Count <= (int)stage)
            _postMoveStages.Add(new PostMoveWork());
        var work = _postMoveStages[(int)stage];
        work.Action = actionToTake;
        work.Parameters.Add(parameters);
        work.Sources.Add(source);
    }

    /// <summary>Removes the actions of a piece that was destroyed.</summary>
    public void PostMoveSourceDestroyed(LuGemPiece piece)
    {
        foreach (var work in _postMoveStages)
        {
            int index = work.Sources.IndexOf(piece);
            if (index < 0)
                continue;
            work.Sources.RemoveAt(index);
            work.Parameters.RemoveAt(index);
        }
    }

    /// <summary>
    /// Runs the stages up to the first one that needs a drop. Returns null when nothing happened, but a drop can be necessary all
    /// the same. The next call runs the remaining stages.
    /// </summary>
    public LuMoveResults? CheckPostMoveActions(out bool needsPieceDrop)
    {
        needsPieceDrop = false;
        if (_hasDonePostMatchActions)
            return null;

        var root = LuMoveResultsStateEntry.GetFromPool(0f, LuMoveResultsStateEntry.Reason.PostMove);
        if (!_hasAccumulatedPostMatchActions)
        {
            TellThatTurnElapsed(root);
            _hasAccumulatedPostMatchActions = true;
        }
        if (!RunStages(root, out needsPieceDrop))
        {
            _postMoveStages.Clear();
            _hasDonePostMatchActions = true;
            root.Dispose();
            return null;
        }
        ClearJustMade();
        FireStrayBursts(root);
        InvalidatePotentialMatchCache();
        if (root.GetNumberOfResultingActions() == 0)
        {
            root.Dispose();
            return null;
        }
        LevelDefinition.ProcessMoveResults(root, this);
        InvalidatePotentialMatchCache();
        UpdateHintTarget();
        return root;
    }

    /// <summary>Collects the pieces that have reached the bottom; null when there are none.</summary>
    public LuMoveResults? MatchAtBottom()
    {
        if (Board.TriggerAtBottomBehaviors(ref RandomState) is not { } results)
            return null;
        ShowChangeToEvents(results);
        return results;
    }

    /// <summary>Applies the first queued pattern for the main board, or for the reels; null when there is none.</summary>
    public LuMoveResults? DequeueOnePattern(List<QueuedPattern> patterns, bool boardPattern)
    {
        while (patterns.Find(queued => queued.TargetBoard == Board == boardPattern) is { } next)
        {
            patterns.Remove(next);
            if (ApplyPattern(next) is not { } results)
                continue;
            if (patterns == QueuedPatterns_BeforePieceDrop)
                MarkCreatedPieces(results, firstPresentedIndex: 1);
            InvalidatePotentialMatchCache();
            UpdateHintTarget();
            LevelDefinition.ProcessMoveResults(results, this);
            return results;
        }
        return null;
    }

    /// <summary>Starts the time after a move: obstacles act, and level events may queue patterns again.</summary>
    private void BeginPostMove()
    {
        _hasAccumulatedPostMatchActions = _hasDonePostMatchActions = false;
        AllowPatternsAgain();
    }

    private void TellThatTurnElapsed(LuMoveResults root)
    {
        for (int x = 0; x < Board.Dimensions.X; x++)
        {
            for (int y = 0; y < Board.Dimensions.Y; y++)
            {
                foreach (var (z, gem) in Board.GetGemsInSquare(x, y))
                    root.AddIfAny(gem.OnTurnElapsed(new ZoPointInt3d(x, y, z), Board, this));
            }
        }
    }

    /// <summary>Runs the scheduled actions in the order of the stages; false when there were none.</summary>
    private bool RunStages(LuMoveResults root, out bool needsPieceDrop)
    {
        needsPieceDrop = false;
        bool hasRun = false;
        for (int stage = 0; stage < _postMoveStages.Count && !needsPieceDrop; stage++)
        {
            if (_postMoveStages[stage] is not { Action: { } action } work)
                continue;
            hasRun = true;

            // Replaced first: when the action destroys a piece, the piece is removed from the lists of all stages, and must not
            // be removed from the list that the action is going through.
            _postMoveStages[stage] = new PostMoveWork();
            root.AddIfAny(action(work.Parameters, this));
            needsPieceDrop = StagesThatNeedPieceDrop[stage];
        }
        return hasRun;
    }

    /// <summary>The work of one stage. All its pieces are of one kind, so they share the action.</summary>
    private sealed class PostMoveWork
    {
        public PostMoveAction? Action { get; set; }

        public List<object> Parameters { get; private init; } = [];

        /// <summary>The piece behind each parameter.</summary>
        public List<LuGemPiece> Sources { get; private init; } = [];

        public PostMoveWork MakeCopy() => new() { Action = Action, Parameters = [.. Parameters], Sources = [.. Sources] };
    }
}
