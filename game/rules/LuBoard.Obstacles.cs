/*
 * Collects target squares by scanning the board column by column, and hands them out as points on
 * the play layer (Z 0), whatever layer the target lies in. GenerateUnfilteredObstacles does the
 * main work in two passes: the first judges each square by its gems and tiles, the second adds the
 * squares under pieces that must reach the bottom. Both passes write to one list, which is the
 * result and also the record of what is already covered. GenerateRandomObstacleList calls it with
 * ever weaker demands and then falls back to plain gems. Y grows downwards, so y + 1 is the square
 * below.
 */
using System.Linq;
using Lumbrel.Behaviours;
using Lumbrel.Data;
using Zorlane.Engine.Core;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Rules;

/// <summary>Finds the squares that a burst or the reel laser would usefully hit.</summary>
public sealed partial class LuBoard
{
    private static readonly LuGemFilter _basicGemFilter = LuGemFilter.RequireTag(Tag.BasicGem);
    private static readonly LuGemFilter _obstacleFilter = new(Tag.Obstacle, LuGemFilter.Operator.And, LuGemFilter.NotTag(Tag.Invincible));
    private static readonly LuGemFilter _containerFilter = LuGemFilter.RequireTag(Tag.Container);
    private static readonly LuGemFilter _treasureFilter = LuGemFilter.RequireTag(Tag.Treasure);
    private static readonly LuGemFilter _totemFilter = LuGemFilter.RequireTag(Tag.Totem);
    /// <summary>
    /// Pieces that must reach the bottom. CountInArea uses this filter as well, so a change here
    /// also shifts the choice between dynamite and rockets.
    /// </summary>
    private static readonly LuGemFilter _droppingFilter = LuGemFilter.RequireTag(Tag.MatchAtBottom);
    private static readonly LuGemFilter _containerOrObstacleFilter = new(Tag.Container, LuGemFilter.Operator.Or, Tag.Obstacle);
    private static readonly LuGemFilter _tileFilter = LuGemFilter.RequireTag(Tag.Tile);
    private static readonly LuGemFilter _mineCartFilter = LuGemFilter.RequireTag(Tag.MineCart);
    /// <summary>
    /// This is the tag that skipDroppingObstacles tests. It is independent of _droppingFilter,
    /// which marks the pieces that must reach the bottom.
    /// </summary>
    private static readonly LuGemFilter _fromDropFilter = LuGemFilter.RequireTag(Tag.FromBoardDrop);
    private static readonly LuGemFilter _immobileFilter = LuGemFilter.RequireTag(Tag.DontMoveDown);
    /// <summary>
    /// Must stay below _containerOrObstacleFilter: static fields are initialised in textual order,
    /// so further up it would be built from a null filter.
    /// </summary>
    private static readonly LuGemFilter _blockingObstacleFilter = new(
        LuGemFilter.NotTag(Tag.Chomper),
        LuGemFilter.Operator.And,
        new LuGemFilter(Tag.DontMoveDown, LuGemFilter.Operator.And, _containerOrObstacleFilter));

    /// <summary>
    /// Stricter than _basicGemFilter: a gem that also counts as treasure, obstacle or container
    /// doesn't help to make room for a match.
    /// </summary>
    private static readonly LuGemFilter _onlyBasicFilter = new(
        Tag.BasicGem,
        LuGemFilter.Operator.And,
        new LuGemFilter(
            LuGemFilter.NotTag(Tag.Treasure),
            LuGemFilter.Operator.And,
            new LuGemFilter(LuGemFilter.NotTag(Tag.Obstacle), LuGemFilter.Operator.And, LuGemFilter.NotTag(Tag.Container))));

    private static readonly ZoPointInt3d[] _tileNeighbours = [ZoPointInt3d.Down, ZoPointInt3d.Up, ZoPointInt3d.Left, ZoPointInt3d.Right];
    private static readonly ZoPointInt3d[] _spaceNeighbours = [ZoPointInt3d.Down, ZoPointInt3d.Left, ZoPointInt3d.Right, ZoPointInt3d.Up];

    /// <summary>Squares of the play layer that hold a plain gem and nothing else.</summary>
    public List<ZoPointInt3d> GenerateUnfilteredBasicGems(bool skipTreasures) => FindInPlayLayer(gem =>
        _basicGemFilter.Matches(gem) && !_containerOrObstacleFilter.Matches(gem) && !(skipTreasures && _treasureFilter.Matches(gem)));

    /// <summary>All squares of the play layer that aren't empty.</summary>
    public List<ZoPointInt3d> GenerateAllSquares() => FindInPlayLayer(static _ => true);

    /// <summary>Whether the filter matches any square of the column on the play layer.</summary>
    public bool FilterColumn(LuGemFilter filter, int columnIdx)
    {
        // The board check comes with each step, so a column outside the board gives false instead
        // of failing.
        for (int y = 0; y < Dimensions.Y && IsOnBoard(columnIdx, y); y++)
        {
            if (filter.Matches(GetGemAt(columnIdx, y, 0)))
                return true;
        }
        return false;
    }

    /// <summary>Counts the connected plain gems here, up to 3.</summary>
    public int CountBasicGemsInArea(ZoPointInt3d initialPoint)
        => CountContiguousGems(initialPoint, _onlyBasicFilter, _containerOrObstacleFilter, countLimit: 3).Count;

    /// <summary>Keeps the points that have room for a match beside them.</summary>
    public List<ZoPointInt3d> FilterByAvailableSpace(List<ZoPointInt3d> listToFilter)
        => listToFilter.FindAll(point => Array.Exists(_spaceNeighbours, side => CountBasicGemsInArea(point + side) >= 3));

    /// <summary>
    /// The squares that hold something to break, to free or to collect. With tiles, every open square without one is worth a
    /// hit as well, since tiles can spread there.
    /// </summary>
    public List<ZoPointInt3d> GenerateUnfilteredObstacles(
        LuGameEvent? currentGoal,
        LuGameLogic logic,
        bool targetGoalsOnly,
        bool forVerticalBurst,
        bool includeTiles,
        bool mustHaveTileAdjacent,
        bool skipDroppingObstacles)
    {
        // Without a goal this is empty, and then nothing counts as wanted.
        var wanted = GetUnmetFilters(currentGoal, logic);
        var found = new List<ZoPointInt3d>();
        for (int x = 0; x < Dimensions.X; x++)
        {
            for (int y = 0; y < Dimensions.Y; y++)
            {
                // Besides its answer for this square, the call may add other squares to the list,
                // namely those that cover a totem.
                bool isTarget = HoldsTarget(x, y, wanted, targetGoalsOnly, skipDroppingObstacles, found);
                if (isTarget || includeTiles && CanTakeTile(x, y, mustHaveTileAdjacent))
                    AddOpenSquare(found, x, y);
            }
        }
        // Runs after the first pass because a dropping piece whose own square is already listed is
        // skipped.
        for (int x = 0; x < Dimensions.X; x++)
        {
            for (int y = 0; y < Dimensions.Y; y++)
                AddSquaresBelowDroppingPiece(x, y, wanted, targetGoalsOnly, forVerticalBurst, found);
        }
        return found;
    }

    /// <summary>The targets of the reel laser, from the most wanted kind down to any square.</summary>
    public List<ZoPointInt3d> GenerateRandomObstacleList(LuGameLogic logic, LuGameEvent? currentGoal, bool warnIfFallback)
    {
        bool targetGoalsOnly = LuGameConfig.Instance.GetReelLaserAlwaysProgressesGoal();
        bool smart = logic.SpinsRemaining <= 0 && LuGameConfig.Instance.SmartLaserOnLastSpin;
        // Room for a match matters only if the laser has neither to serve the goal nor to make the
        // most of the last spin.
        bool needsSpace = !targetGoalsOnly && !smart;

        // First choice: pieces with the board drop tag are left out unless an unmet goal collects
        // them. Squares without a tile count only beside a tile.
        var obstacles = GenerateUnfilteredObstacles(currentGoal, logic, targetGoalsOnly, false, true, true, skipDroppingObstacles: true);
        var targets = needsSpace ? FilterByAvailableSpace(obstacles) : obstacles;
        if (targets.Count > 0)
            return targets;

        // Now pieces from board drops count too. With targetGoalsOnly the flag isn't read, so this
        // gives the same list again.
        obstacles = GenerateUnfilteredObstacles(currentGoal, logic, targetGoalsOnly, false, true, true, skipDroppingObstacles: false);
        targets = needsSpace ? FilterByAvailableSpace(obstacles) : obstacles;
        if (targets.Count > 0)
            return targets;
        // Targets exist but none has room beside it, so the demand for room is given up before the
        // targets are.
        if (obstacles.Count > 0)
            return obstacles;

        var basicGems = GenerateUnfilteredBasicGems(skipTreasures: false);
        // Unlike above, targetGoalsOnly doesn't lift the demand for room here; only the smart last
        // spin does.
        targets = smart ? basicGems : FilterByAvailableSpace(basicGems);
        if (targets.Count > 0)
            return targets;
        if (basicGems.Count > 0)
            return basicGems;

        if (warnIfFallback)
            ZoDebug.WarnProd("Trying to find a random obstacle, but there aren't even basic gems on this level.");
        // Can still be empty, if the play layer holds no gem at all.
        return GenerateAllSquares();
    }

    private List<ZoPointInt3d> FindInPlayLayer(Predicate<LuGemGroup> isWanted)
    {
        var found = new List<ZoPointInt3d>();
        for (int x = 0; x < Dimensions.X; x++)
        {
            for (int y = 0; y < Dimensions.Y; y++)
            {
                if (GetGemAt(x, y, 0) is { } gem && isWanted(gem))
                    found.Add(new ZoPointInt3d(x, y, 0));
            }
        }
        return found;
    }

    /// <summary>Returns filters for the pieces that the unmet subgoals still collect.</summary>
    private static List<LuGemFilter> GetUnmetFilters(LuGameEvent? goal, LuGameLogic logic)
    {
        var filters = new List<LuGemFilter>();
        // For a null goal the comparison with null is false, so the loop doesn't run.
        for (int i = 0; i < goal?.GetNumberOfConditions(); i++)
        {
            if (goal.GetCondition(i) is LuEventConditionGetGem getGem && !getGem.WasMet(logic))
                filters.Add(getGem.Filter);
        }
        return filters;
    }

    private static bool IsWanted(List<LuGemFilter> wanted, LuGemGroup gem)
    {
        foreach (var filter in wanted)
        {
            if (filter.Matches(gem))
                return true;
        }
        return false;
    }

    private bool HoldsTarget(
        int x, int y, List<LuGemFilter> wanted, bool targetGoalsOnly, bool skipDroppingObstacles, List<ZoPointInt3d> found)
    {
        foreach (var entry in GetGemsInSquare(x, y))
        {
            // Listed points have Z 0, so this passes over only the play-layer gem of a listed
            // square; its other layers are still judged.
            if (found.Contains(new ZoPointInt3d(x, y, entry.Z)))
                continue;
            if (targetGoalsOnly ? IsGoalTarget(x, y, entry.Gem, wanted, found) : IsTarget(entry.Gem, wanted, skipDroppingObstacles))
                return true;
        }
        return false;
    }

    private static bool IsTarget(LuGemGroup gem, List<LuGemFilter> wanted, bool skipDroppingObstacles)
    {
        // Totems and tiles aren't targets for being treasure or wanted, only if they are also a
        // breakable obstacle or a container.
        bool isGround = _totemFilter.Matches(gem) || _tileFilter.Matches(gem);
        // With skipDroppingObstacles, an obstacle from a board drop fails the first half and
        // counts only if an unmet goal collects it.
        if (_obstacleFilter.Matches(gem) || _containerFilter.Matches(gem) || !isGround && _treasureFilter.Matches(gem))
            return !(skipDroppingObstacles && _fromDropFilter.Matches(gem)) || IsWanted(wanted, gem);
        return !isGround && IsWanted(wanted, gem);
    }

    private bool IsGoalTarget(int x, int y, LuGemGroup gem, List<LuGemFilter> wanted, List<ZoPointInt3d> found)
    {
        // Mine carts count even if no unmet subgoal asks for them.
        if (_mineCartFilter.Matches(gem))
            return true;
        // A wanted tile is no target itself, since it is already there; CanTakeTile offers the
        // squares where tiles are still missing.
        if (!IsWanted(wanted, gem) || _tileFilter.Matches(gem))
            return false;
        if (!_totemFilter.Matches(gem))
            return true;

        // A totem is collected when nothing covers it any more, so what blocks it is the target.
        for (int totemX = x; totemX < Math.Min(x + gem.GroupSize.X, Dimensions.X); totemX++)
        {
            // The limits keep a big totem's area on the board: at y = 6 with a height of 3 on a
            // board of 8 rows, only rows 6 and 7 are checked.
            for (int totemY = y; totemY < Math.Min(y + gem.GroupSize.Y, Dimensions.Y); totemY++)
            {
                if (GetGemsInSquare(totemX, totemY).Any(static cover => _blockingObstacleFilter.Matches(cover.Gem)))
                    AddOpenSquare(found, totemX, totemY);
            }
        }
        // The covering squares are already in the list, and the totem's own square is no target on
        // its account.
        return false;
    }

    private bool CanTakeTile(int x, int y, bool mustHaveTileAdjacent)
    {
        var square = new ZoPointInt3d(x, y, LuSpreadFromMatchBehaviorTiles.TileZ);
        if (HasTile(square))
            return false;
        // Squares at the edge ask for neighbours outside the board, such as x = -1, so HasTile has
        // to cope with those.
        return !mustHaveTileAdjacent || Array.Exists(_tileNeighbours, side => HasTile(square + side));
    }

    private bool HasTile(ZoPointInt3d position) => _tileFilter.Matches(GetGemAt(position));

    /// <summary>Adds the squares below a piece that must reach the bottom, down to the first piece that doesn't fall.</summary>
    private void AddSquaresBelowDroppingPiece(
        int x, int y, List<LuGemFilter> wanted, bool targetGoalsOnly, bool forVerticalBurst, List<ZoPointInt3d> found)
    {
        // If the piece itself is already a target, the squares below it aren't added on its
        // account.
        if (GetGemAt(x, y, 0) is not { } dropping || !_droppingFilter.Matches(dropping) || found.Contains(new ZoPointInt3d(x, y, 0)))
            return;
        if (targetGoalsOnly && !IsWanted(wanted, dropping))
            return;

        for (int below = y + 1; below < Dimensions.Y; below++)
        {
            // Gaps are passed without being added, as there is nothing to clear in them.
            if (GetGemAt(x, below, 0) is not { } gem)
                continue;
            bool isImmobile = _immobileFilter.Matches(gem);
            // Take a dropping piece at y = 2, loose gems at 3, 4 and 6, and an immobile one at 5,
            // all open to a hit. Normally 3 and 4 are added. For a vertical burst that would
            // loosen the piece at 5, the walk goes on and adds 3, 4, 5 and 6. With targetGoalsOnly
            // it adds 3, 4 and 5, because the blocker is included before the walk stops.
            if (!targetGoalsOnly && isImmobile && (!forVerticalBurst || gem.IsImmobileAfterBurstHit()))
                return;
            AddOpenSquare(found, x, below);
            if (targetGoalsOnly && isImmobile)
                return;
        }
    }

    /// <summary>Adds a square unless it is in the list already or can't be hit.</summary>
    private void AddOpenSquare(List<ZoPointInt3d> found, int x, int y)
    {
        var square = new ZoPointInt3d(x, y, 0);
        // An empty square gives null, which isn't false, so it counts as open. Keeping squares
        // unique stops one with several reasons to be hit from weighing more in a count or a draw.
        if (GetGemAt(square)?.OnCanHammer() != false && !found.Contains(square))
            found.Add(square);
    }
}
