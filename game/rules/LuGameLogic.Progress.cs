using Lumbrel.Data;
using Zorlane.Engine.Core;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Rules;

/// <summary>Measures the progress of the goals for the level's analytics.</summary>
public sealed partial class LuGameLogic
{
    private static readonly LuGemFilter _droppingFilter = LuGemFilter.RequireTag(Tag.MatchAtBottom);

    /// <summary>All goals that were watched, in the order in which they became current.</summary>
    private readonly List<LuGoalProgress> _goalProgress = [];

    /// <summary>Progress of the current goal; null while it isn't watched.</summary>
    private LuGoalProgress? _currentGoalProgress;

    /// <summary>True on look-ahead copies and while goals change: nothing is recorded.</summary>
    private bool _disableAnalytics;

    /// <summary>Called by the current goal for every record that it sees.</summary>
    public void UpdateGoalProgressData(LuGameEvent goalEvent)
    {
        if (!_disableAnalytics)
            _currentGoalProgress?.Update(goalEvent);
    }

    /// <summary>Called for every record of a move, before the level's events see it.</summary>
    public void UpdateObstacleProgress(LuMoveResults microResult)
    {
        if (!_disableAnalytics)
            _currentGoalProgress?.CountObstacles(microResult);
    }

    /// <summary>Whether a subgoal collects what the level's mixes keep making, or what stands on the board.</summary>
    public ProgressPattern GetProgressPatternForSubgoal(int subgoalIndex)
    {
        if (GetSubgoal(subgoalIndex) is not LuEventConditionGetGem getGem)
            return ProgressPattern.PreplacedObjectLevel;
        bool isFrog = getGem.GetGemForCondition()?.IsTopmost(Tag.GoldenFrog) == true;
        for (int i = 0; i < LevelDefinition.GetNamedMixCount(); i++)
        {
            var mix = LevelDefinition.GetNamedMix(i);
            if (isFrog)
                return ProgressPattern.CollectionLevel;
            for (int element = 0; element < mix.GetElementCount(); element++)
            {
                if (getGem.Filter.Matches(mix.GetGemForElement(element)))
                    return ProgressPattern.CollectionLevel;
            }
        }
        return ProgressPattern.PreplacedObjectLevel;
    }

    /// <summary>
    /// Counts the hits that still free the pieces of a subgoal, here and on the boards that the level's patterns will bring.
    /// </summary>
    public int CountObstacleHitsForSubgoal(int subgoalIndex)
    {
        var condition = GetSubgoal(subgoalIndex);
        var filter = (condition as LuEventConditionGetGem)?.Filter;
        int count = 0;
        foreach (var board in GetCurrentAndComingBoards())
        {
            for (int x = 0; x < board.Dimensions.X; x++)
                count += CountObstacleHits(board, x, filter);
        }
        if (condition?.GetGemForCondition()?.IsTopmost(Tag.Automatch) == true)
            count -= (int)(condition.GetRequiredProgress() - condition.GetProgress());
        return count;
    }

    /// <summary>Sums up how far the best of the missing pieces are: hits taken, or rows fallen.</summary>
    public float CalculatePartialCreditForSubgoal(int subgoalIndex)
    {
        if (GetSubgoal(subgoalIndex) is not LuEventConditionGetGem getGem)
            return 0f;
        int missing = (int)getGem.GetRequiredProgress() - (int)getGem.GetProgress();
        var fractions = new List<float>();
        for (int x = 0; x < Board.Dimensions.X && missing > 0; x++)
            AddFractions(x, getGem.Filter, fractions);
        fractions.Sort();
        float credit = 0f;
        for (int i = 1; i <= Math.Min(missing, fractions.Count); i++)
            credit += fractions[^i];
        return credit;
    }

    private LuEventCondition? GetSubgoal(int index)
    {
        var goal = LevelDefinition.GetNamedEvent(GoalEventName);
        ZoAssert.AssertIsNotNull(goal);
        return index < goal?.GetNumberOfConditions() ? goal.GetCondition(index) : null;
    }

    private void StartGoalProgress()
    {
        _currentGoalProgress = LevelDefinition.GetNamedEvent(GoalEventName) is { } goal ? LuGoalProgress.Start(this, goal) : null;
        if (_currentGoalProgress is not null)
            _goalProgress.Add(_currentGoalProgress);
    }

    /// <summary>This board with its queued patterns, and one board for each event that brings a pattern later.</summary>
    private List<LuBoard> GetCurrentAndComingBoards()
    {
        var boards = new List<LuBoard>();
        for (int i = 0; i < LevelDefinition.GetNamedEventCount(); i++)
        {
            var gameEvent = LevelDefinition.GetEvent(i);
            if (BringsPatternLater(gameEvent))
                boards.Add(TryOut(gameEvent));
        }
        boards.Add(QueuedPatterns_WaitForAction.Count > 0 ? TryOut(null) : Board);
        return boards;
    }

    private static bool BringsPatternLater(LuGameEvent gameEvent)
    {
        for (int i = 0; i < gameEvent.GetNumberOfConditions(); i++)
        {
            if (gameEvent.GetCondition(i) is LuEventConditionLevelStart)
                return false;
        }
        for (int i = 0; i < gameEvent.GetNumberOfPayloads(); i++)
        {
            if (gameEvent.GetPayload(i) is LuEventPayloadQueuePattern)
                return true;
        }
        return false;
    }

    /// <summary>The board after an event's payloads and the queued patterns.</summary>
    private LuBoard TryOut(LuGameEvent? gameEvent)
    {
        var copy = MakeCopyForAI();
        using var placeHolder = LuMoveResultsStateEntry.GetFromPool(0f, LuMoveResultsStateEntry.Reason.PlaceHolder);
        for (int i = 0; i < gameEvent?.GetNumberOfPayloads(); i++)
            gameEvent.GetPayload(i).Run(placeHolder, gameEvent.Name, copy);
        copy.ApplyPatterns(copy.QueuedPatterns_WaitForAction).ForEach(static result => result.Dispose());
        return copy.Board;
    }

    private static int CountObstacleHits(LuBoard board, int x, LuGemFilter? filter)
    {
        int count = 0;
        bool isBelowGoal = false;
        for (int y = 0; y < board.Dimensions.Y; y++)
        {
            foreach (var (_, gem) in board.GetGemsInSquare(x, y))
            {
                if (gem.PositionInGroup is { X: > 0 } or { Y: > 0 })
                    continue;
                foreach (var piece in gem.Pieces)
                {
                    if (filter?.Matches(piece) == true)
                        continue;
                    bool isDropping = _droppingFilter.Matches(piece);
                    isBelowGoal |= isDropping && filter?.Matches(gem) == true;
                    bool isInTheWay = isBelowGoal || _obstacleOrContainerFilter.Matches(piece);
                    bool isOutOfReach = piece.CanHammerBehavior?.OnCanHammer(gem, piece) == false && !piece.HasTag(Tag.Tappable);
                    if (isInTheWay && !isOutOfReach && !isDropping && !piece.HasTag(Tag.Automatch))
                        count += piece.ExtraHits + 1;
                }
            }
        }
        return count;
    }

    private void AddFractions(int x, LuGemFilter filter, List<float> fractions)
    {
        int top = 0;
        while (top < Board.Dimensions.Y - 1 && LuBoard.MissingSquareFilter.Matches(Board.GetGemAt(x, top, 0)))
            top++;
        int bottom = Board.Dimensions.Y - 1;
        while (bottom > 1 && LuBoard.MissingSquareFilter.Matches(Board.GetGemAt(x, bottom, 0)))
            bottom--;
        for (int y = 0; y < Board.Dimensions.Y; y++)
        {
            if (Board.GetGemAt(x, y, 0) is not { } gem)
                continue;
            int done = 0;
            int whole = 0;
            foreach (var piece in gem.Pieces)
            {
                if (piece.MaxExtraHits >= 1)
                {
                    done += piece.MaxExtraHits - piece.ExtraHits;
                    whole += piece.MaxExtraHits + 1;
                }
                else if (piece.HasTag(Tag.MatchAtBottom))
                {
                    done += y - top;
                    whole += bottom - top + 1;
                }
            }
            if (whole > 0 && filter.Matches(gem))
                fractions.Add((float)done / whole);
        }
    }
}
