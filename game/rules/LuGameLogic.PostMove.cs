using Zorlane.Engine.Core;

namespace Lumbrel.Rules;

/// <summary>What happens between a move and the next: pieces at the bottom, obstacles that act, patterns that waited.</summary>
public sealed partial class LuGameLogic
{
    private readonly List<PostMoveWork> _postMoveStages = [];

    /// <summary>The obstacles have heard that the turn elapsed.</summary>
    private bool _hasAccumulatedPostMatchActions = true;

    /// <summary>Every stage of this move has run.</summary>
    private bool _hasDonePostMatchActions = true;

    /// <summary>By stage: whether pieces must drop after it.</summary>
    public List<bool> StagesThatNeedPieceDrop { get; } = [true, false, false, false, false, false, false, false, false];

    /// <summary>Lets a piece act in a stage after this move.</summary>
    public void SchedulePostMoveAction(PostMoveStage stage, PostMoveAction actionToTake, LuGemPiece source, object parameters)
    {
        while (_postMoveStages.Count <= (int)stage)
            _postMoveStages.Add(new PostMoveWork());
        var work = _postMoveStages[(int)stage];
        work.Action = actionToTake;
        work.Parameters.Add(parameters);
        work.Sources.Add(source);
    }

    /// <summary>A piece that is gone doesn't act any more.</summary>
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
    /// Runs the stages up to the first that needs a drop; none when nothing happened. A drop can be needed all the same, and
    /// the stages after it run with the next call.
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

    /// <summary>Lets pieces leave at the bottom; none when nothing happened.</summary>
    public LuMoveResults? MatchAtBottom()
    {
        if (Board.TriggerAtBottomBehaviors(ref RandomState) is not { } results)
            return null;
        ShowChangeToEvents(results);
        return results;
    }

    /// <summary>Applies the first waiting pattern for the main board, or for the reels; none when none waits.</summary>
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

    /// <summary>A move is made: obstacles act after it, and its events may queue patterns anew.</summary>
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
                    root.AddAnswer(gem.OnTurnElapsed(new ZoPointInt3d(x, y, z), Board, this));
            }
        }
    }

    /// <summary>Runs what is scheduled, in stage order; false when nothing was.</summary>
    private bool RunStages(LuMoveResults root, out bool needsPieceDrop)
    {
        needsPieceDrop = false;
        bool hasRun = false;
        for (int stage = 0; stage < _postMoveStages.Count && !needsPieceDrop; stage++)
        {
            if (_postMoveStages[stage] is not { Action: { } action } work)
                continue;
            hasRun = true;

            // Taken out first: pieces that are destroyed by the action leave the lists of the other stages, not the one that it walks.
            _postMoveStages[stage] = new PostMoveWork();
            root.AddAnswer(action(work.Parameters, this));
            needsPieceDrop = StagesThatNeedPieceDrop[stage];
        }
        return hasRun;
    }

    /// <summary>What one stage has to do. All its sources are of one kind, so they share the action.</summary>
    private sealed class PostMoveWork
    {
        public PostMoveAction? Action { get; set; }

        public List<object> Parameters { get; private init; } = [];

        /// <summary>The piece behind each parameter.</summary>
        public List<LuGemPiece> Sources { get; private init; } = [];

        public PostMoveWork MakeCopy() => new() { Action = Action, Parameters = [.. Parameters], Sources = [.. Sources] };
    }
}
