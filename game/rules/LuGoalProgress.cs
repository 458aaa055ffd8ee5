/*
 * Keeps two figures for each subgoal: the progress its condition reports, and a derived one that
 * also credits work on the way there. Start fixes the required amounts; after that, CountObstacles
 * takes in result records and Update refreshes the figures. Find turns a record into a signed
 * Change, and Weigh decides for each subgoal whether it counts. Hits gathered in ObstacleHits show
 * in DerivedProgress only at the next Update, so records have to be counted before it. Positions
 * are looked up on the logic's current board, so the moment at which a record is counted matters.
 */
using Lumbrel.Data;
using Zorlane.Engine.Core;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Rules;

/// <summary>
/// Progress of the subgoals of one goal, for the level's analytics. Beside what the conditions count, hits on pieces that still
/// cover or block the goal's pieces earn partial credit.
/// </summary>
internal sealed class LuGoalProgress
{
    private static readonly LuGemFilter _droppingFilter = LuGemFilter.RequireTag(Tag.MatchAtBottom);
    private static readonly LuGemFilter _basicGemFilter = LuGemFilter.RequireTag(Tag.BasicGem);
    private static readonly LuGemFilter _obstacleOrContainerFilter = new(Tag.Obstacle, LuGemFilter.Operator.Or, Tag.Container);

    private readonly LuGameLogic _logic;
    private readonly LuGameEvent _goal;

    private LuGoalProgress(LuGameLogic logic, LuGameEvent goal, List<Subgoal> subgoals)
    {
        _logic = logic;
        _goal = goal;
        Subgoals = subgoals;
    }

    public List<Subgoal> Subgoals { get; }

    /// <summary>Starts to watch a goal; null when one of its subgoals has no piece to be named after.</summary>
    public static LuGoalProgress? Start(LuGameLogic logic, LuGameEvent goal)
    {
        var subgoals = new List<Subgoal>();
        for (int i = 0; i < goal.GetNumberOfConditions(); i++)
        {
            var condition = goal.GetCondition(i);
            // One subgoal without a name gives up the whole goal instead of being skipped. The
            // index in Subgoals thus equals the condition's index, which the logic's methods are
            // called with.
            if (condition.GetGemForCondition()?.GetTopmostPiece()?.DebugIdentifier is not { Length: > 0 } name)
                return null;
            subgoals.Add(new Subgoal(name.ToLowerInvariant(), condition, logic.GetProgressPatternForSubgoal(i)));
        }
        // A second pass, so that no obstacles are counted for a goal that is given up.
        for (int i = 0; i < subgoals.Count; i++)
        {
            var subgoal = subgoals[i];
            subgoal.Required = subgoal.Condition.GetRequiredProgress();
            // With 3 pieces required and 5 obstacle hits in their way, the derived requirement is
            // 8. After 1 piece and 2 hits the derived progress is 1 + 2 = 3 of 8.
            subgoal.DerivedRequired = subgoal.Required
                + (subgoal.Pattern == LuGameLogic.ProgressPattern.PreplacedObjectLevel ? logic.CountObstacleHitsForSubgoal(i) : 0);
            subgoal.Progress = subgoal.DerivedProgress = subgoal.Condition.GetProgress();
        }
        return new LuGoalProgress(logic, goal, subgoals);
    }

    /// <summary>Copies the progress of the conditions.</summary>
    public void Update(LuGameEvent goalEvent)
    {
        if (goalEvent != _goal)
            return;
        for (int i = 0; i < Subgoals.Count; i++)
        {
            var subgoal = Subgoals[i];
            subgoal.Progress = subgoal.Condition.GetProgress();
            // Checked first, because a goal can be met while obstacles are left over; the derived
            // progress then jumps to its full amount instead of stopping short.
            if (subgoal.Condition.WasMet(_logic))
                subgoal.DerivedProgress = subgoal.DerivedRequired;
            else if (subgoal.Pattern == LuGameLogic.ProgressPattern.PreplacedObjectLevel)
                subgoal.DerivedProgress = subgoal.Progress + subgoal.ObstacleHits;
            else
                subgoal.DerivedProgress = subgoal.Progress + GetPartialCredit(i);
        }
    }

    /// <summary>Counts a record for or against the subgoals whose pieces it frees or covers.</summary>
    public void CountObstacles(LuMoveResults result)
    {
        // An object that covers several squares counts once, through its part at (0, 0). For a 2
        // by 2 object, the parts at (1, 0), (0, 1) and (1, 1) are passed over.
        if (Find(result) is not { Piece: { } piece, Group: { } group } change || group.PositionInGroup is { X: >= 1 } or { Y: >= 1 })
            return;
        foreach (var subgoal in Subgoals)
        {
            // Each subgoal weighs the record with its own filter, so one hit may count for
            // several. The sum is signed and can fall.
            if (subgoal.Pattern == LuGameLogic.ProgressPattern.PreplacedObjectLevel)
                subgoal.ObstacleHits += Weigh(subgoal.Filter, piece, group, change);
        }
    }

    /// <summary>Cached: every record of a step asks for the credit, but it changes only with the board or the progress.</summary>
    private float GetPartialCredit(int index)
    {
        var subgoal = Subgoals[index];
        var basis = (_logic.BoardVersion, subgoal.Progress);
        // The result is kept together with the version and progress it was calculated from, so a
        // change of either one leads to a new calculation.
        if (subgoal.CreditBasis != basis)
            (subgoal.PartialCredit, subgoal.CreditBasis) = (_logic.CalculatePartialCreditForSubgoal(index), basis);
        return subgoal.PartialCredit;
    }

    private int Weigh(LuGemFilter? filter, LuGemPiece piece, LuGemGroup group, Change change)
    {
        int hits = change.Hits;
        bool isAutomatch = piece.HasTag(Tag.Automatch);
        // The goal's own piece is already counted by the condition, so counting it here would
        // credit it twice. Only an automatch piece goes on, as -1 whatever the record says: damage
        // of 2 becomes -1, too.
        if (filter?.Matches(piece) == true)
        {
            if (!isAutomatch)
                return 0;
            hits = -1;
        }
        // Only an explicit refusal counts; a piece without the behaviour gives null, which isn't
        // equal to false, and goes on.
        if (piece.CanHammerBehavior?.OnCanHammer(group, piece) == false && !piece.HasTag(Tag.Tappable))
            return 0;
        // The && binds first: a piece that must reach the bottom never counts, while an automatch
        // piece is dropped only for a positive number, so its -1 passes.
        if (_droppingFilter.Matches(piece) || hits >= 1 && isAutomatch)
            return 0;

        // The second test is for a gem that slid away: its new position says nothing about the
        // goal's piece it used to block, so that piece comes along as Freed.
        bool isBelowGoal = filter is not null && (IsBelow(change.Position, filter) || change.Freed is not null && filter.Matches(change.Freed));
        // Below a goal's piece even a plain gem counts. Elsewhere only obstacles, containers and
        // automatch pieces do, and none of them if tagged FromBoardDrop.
        if (!isBelowGoal && (piece.HasTag(Tag.FromBoardDrop) || !isAutomatch && !_obstacleOrContainerFilter.Matches(piece)))
            return 0;
        return hits;
    }

    /// <summary>Whether a piece of the goal that must reach the bottom stands above a square of the play layer.</summary>
    private bool IsBelow(ZoPointInt3d position, LuGemFilter filter)
        => position.Z == 0 && FindDroppingAbove(position, gem => filter.Matches(gem)) is not null;

    /// <summary>The lowest piece above a square, among those that must reach the bottom.</summary>
    private LuGemGroup? FindDroppingAbove(ZoPointInt3d position, Predicate<LuGemGroup> isWanted)
    {
        // Row 0 is the top, so going up means counting down, and the first gem found is the
        // nearest one. From row 3 the rows 2, 1 and 0 are searched; from row 0 none.
        for (int y = position.Y - 1; y >= 0; y--)
        {
            if (_logic.Board.GetGemAt(position.X, y, 0) is { } gem && _droppingFilter.Matches(gem) && isWanted(gem))
                return gem;
        }
        return null;
    }

    /// <summary>
    /// Positive hits are obstacles worn down, negative ones new work. Damage from 3 extra hits to 1
    /// gives 2, and strengthening from 1 to 2 gives -1. A gem that falls within its column gives
    /// null.
    /// </summary>
    private Change? Find(LuMoveResults result) => result switch
    {
        LuMoveResultsGemPieceDamaged damaged => new(
            damaged.DestroyedGemPiece, damaged.DamagedGemGroup, damaged.FinalPosition, damaged.InitialExtraHits - damaged.FinalExtraHits),
        LuMoveResultsGemPieceDestroyed { Initiator: LuMoveResultsGemPieceDestroyed.Reason.FullyMatched } destroyed => new(
            destroyed.DestroyedGemPiece, destroyed.DestroyedGemGroup, destroyed.FinalPosition, 1),
        LuMoveResultsGemPieceCreated
        {
            // A new obstacle costs as many hits as it takes to remove: with 2 extra hits it counts
            // -3, which damage of 2 and the final destruction bring back to 0.
            Initiator: LuMoveResultsGemPieceCreated.Reason.SpreadingIce or LuMoveResultsGemPieceCreated.Reason.SpreadingVines
                or LuMoveResultsGemPieceCreated.Reason.SpreadingLava or LuMoveResultsGemPieceCreated.Reason.CreatingBurst,
        } created => new(created.CreatedPiece, created.OwnerGroup, created.InitialPosition, -(created.CreatedPiece.ExtraHits + 1)),
        LuMoveResultsGemPieceStrengthened strengthened => new(
            strengthened.AffectedPiece,
            strengthened.OwnerGroup,
            strengthened.InitialPosition,
            strengthened.InitialExtraHits - strengthened.FinalExtraHits),
        LuMoveResultsGemGroupMoved { Initiator: LuMoveResultsGemGroupMoved.Reason.PieceDrop } moved
            when moved.InitialPosition.X != moved.FinalPosition.X => FindSlide(moved),
        _ => null,
    };

    /// <summary>A gem that slides into another column is in the way there, and no longer in its old column.</summary>
    private Change FindSlide(LuMoveResultsGemGroupMoved moved)
    {
        var gem = moved.MovedGem;
        var piece = gem.GetTopmostPiece();
        if (_droppingFilter.Matches(gem))
        {
            // Fewer plain gems underneath is progress: from 5 below the old square to 2 below the
            // new one gives 3, and the other way round -3. The gem also goes along as Freed, so
            // that Weigh can test the whole group and not just its topmost piece.
            int hits = CountGemsBelow(moved.InitialPosition) - CountGemsBelow(moved.FinalPosition);
            return new Change(piece, gem, moved.FinalPosition, hits, gem);
        }
        if (_obstacleOrContainerFilter.Matches(gem) || !gem.OnIsColoredGem())
            return new Change(piece, gem, moved.FinalPosition, 1);

        // Looks for any piece that must reach the bottom, not just the goal's, since the Change is
        // shared by all subgoals; Weigh applies their filters later.
        bool isInTheWay = FindDroppingAbove(moved.FinalPosition, static _ => true) is not null;
        var freed = FindDroppingAbove(moved.InitialPosition, static _ => true);
        // From an open column to one under such a piece gives -1; out from under one into an open
        // column gives 1 and names the piece it freed. With no such piece in either column the 1
        // has no effect for a plain gem, because Weigh returns 0.
        return new Change(piece, gem, moved.FinalPosition, isInTheWay && freed is null ? -1 : 1, isInTheWay ? null : freed);
    }

    private int CountGemsBelow(ZoPointInt3d position)
    {
        int count = 0;
        for (int y = position.Y + 1; y < _logic.Board.Dimensions.Y; y++)
        {
            var gem = _logic.Board.GetGemAt(position.X, y, 0);
            // A gem that also matches as an obstacle or container is left out.
            if (_basicGemFilter.Matches(gem) && !_obstacleOrContainerFilter.Matches(gem))
                count++;
        }
        return count;
    }

    /// <summary>One condition of the goal, named after its piece.</summary>
    internal sealed class Subgoal(string id, LuEventCondition condition, LuGameLogic.ProgressPattern pattern)
    {
        public string Id { get; } = id;
        public LuEventCondition Condition { get; } = condition;
        /// <summary>
        /// Null for other kinds of conditions. Weigh then has no goal pieces to compare with and
        /// never takes a square as being below one.
        /// </summary>
        public LuGemFilter? Filter { get; } = (condition as LuEventConditionGetGem)?.Filter;
        public LuGameLogic.ProgressPattern Pattern { get; } = pattern;
        public float Required { get; set; }
        /// <summary>
        /// Set once by Start. Obstacles that appear later lower ObstacleHits instead of raising
        /// this amount.
        /// </summary>
        public float DerivedRequired { get; set; }
        public float Progress { get; set; }
        public float DerivedProgress { get; set; }
        public int ObstacleHits { get; set; }
        public float PartialCredit { get; set; }
        public (int BoardVersion, float Progress) CreditBasis { get; set; }
    }

    /// <summary>The effect of a record on obstacles, with a piece that it freed or that moved.</summary>
    private readonly record struct Change(LuGemPiece? Piece, LuGemGroup? Group, ZoPointInt3d Position, int Hits, LuGemGroup? Freed = null);
}
