/*
 * Plays out firing bursts as a simulation over time. Run keeps the active directions, takes the
 * one whose first pending point is due earliest, and hits that square, puts a blast's point off,
 * or drops it. A hit goes through Hit: HitGem changes the board, Spread lets other layers follow,
 * and Place hangs the result in the tree under root. Bursts set off by a hit are fetched from the
 * board and join the same loop. Due times come from the results tree, and each direction's pending
 * points must stay in time order.
 */
using Zorlane.Engine.Core;
using BurstDirection = Lumbrel.Rules.LuBoard.BurstDirection;
using BurstPoint = Lumbrel.Rules.LuGameLogic.BurstPoint;
using MatchPoint = Lumbrel.Rules.LuGameLogic.MatchPoint;
using ProjectileType = Lumbrel.Rules.LuBoard.BurstDirection.ProjectileType;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Rules;

/// <summary>
/// One firing of bursts and all that it sets off, simulated in time: the projectile that reaches its next square first hits
/// first, since what breaks there decides what the others meet.
/// </summary>
internal sealed class LuBurstFiring(LuGameLogic logic, LuMoveResults root)
{
    /// <summary>Seconds by which a blast reaches a square later than the neighbouring square on its way.</summary>
    private const float DetourTime = 0.01f;

    /// <summary>
    /// The reach test, the path search and the deferral share this set of neighbours. TryToDefer
    /// relies on that to find a pending neighbour, so they must change together. Diagonal squares
    /// don't count as neighbours.
    /// </summary>
    private static readonly ZoPointInt3d[] _sides = [ZoPointInt3d.Right, ZoPointInt3d.Left, ZoPointInt3d.Down, ZoPointInt3d.Up];

    private readonly LuBoard _board = logic.Board;
    /// <summary>
    /// Directions that still have pending points. Their order matters only when two are due at the
    /// same time.
    /// </summary>
    private readonly List<BurstDirection> _active = [];

    /// <summary>
    /// Every direction needs at least one pending point on entry, because FindEarliest reads the
    /// first one without a check. The same holds for bursts grabbed from the board.
    /// </summary>
    public void Run(List<BurstDirection> directions)
    {
        _active.AddRange(directions);
        while (_active.Count > 0)
        {
            var direction = FindEarliest();
            var point = direction.PendingPoints[0];
            // Only a blast must have a passed square or its origin beside the point. Other
            // projectiles count as having reached it.
            bool isReached = !IsArea(direction) || IsBesidePassedSquare(direction, point);
            if (!isReached && TryToDefer(direction, point))
                continue;

            // From here the point is used up even if nothing is hit. That drops blast points with
            // no open path left, and empty squares for directions that affect only squares with
            // gems.
            direction.PendingPoints.RemoveAt(0);
            bool isBlocked = false;
            if (isReached && !(direction.OnlyAffectSquaresWithGems && _board.GetGemAt(point.Position) is null))
            {
                isBlocked = Hit(direction, point);
                (isBlocked ? direction.BlockingPoints : direction.NonBlockingPoints).Add(point.Position);
            }
            // A projectile that stops at its first block loses its remaining points. Other
            // directions go on, and their blocked squares act as walls because they never enter
            // NonBlockingPoints.
            if (direction.PendingPoints.Count == 0 || isBlocked && direction.BlockWithJustOneHit)
                _active.Remove(direction);
            // This comes after the removal, so a burst set off by the very last point still keeps
            // the loop going.
            _active.AddRange(_board.GrabPendingBursts());
        }
    }

    /// <summary>
    /// Whether a blast can reach a square over squares that it has passed or is still going to hit. It never reaches squares
    /// behind a closed wall of blocking ones.
    /// </summary>
    public static bool FindPathHelper(
        ZoPointInt3d currentPoint, ZoPointInt3d blastOrigin, List<ZoPointInt3d> nonBlockingPoints, List<BurstPoint> pendingPoints)
    {
        // The list is both the queue and the set of visited squares, and it grows during the loop,
        // hence the index. With the origin at (0,0), the point at (2,0) and (1,0) pending, (1,0)
        // is added and then finds the origin beside it. Had (1,0) blocked, it would be in neither
        // list, and the search would need a way around.
        var places = new List<ZoPointInt3d> { currentPoint };
        for (int i = 0; i < places.Count; i++)
        {
            foreach (var side in _sides)
            {
                var neighbour = places[i] + side;
                if (places.Contains(neighbour))
                    continue;
                if (neighbour == blastOrigin || nonBlockingPoints.Contains(neighbour))
                    return true;
                if (pendingPoints.Exists(pending => pending.Position == neighbour))
                    places.Add(neighbour);
            }
        }
        return false;
    }

    private BurstDirection FindEarliest()
    {
        // Looking at first points is enough only because each direction's list is in time order.
        // On a tie the direction that joined earlier wins.
        var earliest = _active[0];
        float earliestTime = GetTime(earliest.PendingPoints[0]);
        for (int i = 1; i < _active.Count; i++)
        {
            float time = GetTime(_active[i].PendingPoints[0]);
            if (time < earliestTime)
                (earliest, earliestTime) = (_active[i], time);
        }
        return earliest;
    }

    /// <summary>
    /// Offsets count from the total time of the parent result, or from 0 without one, which makes
    /// points of different directions comparable.
    /// </summary>
    private static float GetTime(BurstPoint point) => (point.ParentResult?.TotalTime ?? 0f) + point.TimeOffset;

    /// <summary>A dynamite's blast spreads from square to square; rockets fly straight.</summary>
    private static bool IsArea(BurstDirection direction) => !direction.BlockWithJustOneHit && direction.Direction == ProjectileType.Other;

    /// <summary>
    /// Only a destroyed gem gives a blast an origin; with any other parent, or none, the point has
    /// to be reached over passed squares.
    /// </summary>
    private static ZoPointInt3d GetOrigin(BurstPoint point) => (point.ParentResult as LuMoveResultsGemPieceDestroyed)?.FinalPosition ?? LuBoard.NoSquare;

    private static bool IsBesidePassedSquare(BurstDirection direction, BurstPoint point)
    {
        var origin = GetOrigin(point);
        foreach (var side in _sides)
        {
            if (point.Position + side == origin || direction.NonBlockingPoints.Contains(point.Position + side))
                return true;
        }
        return false;
    }

    /// <summary>Delays a point of a blast until the neighbouring square on its way has been hit.</summary>
    private static bool TryToDefer(BurstDirection direction, BurstPoint point)
    {
        // The caller has already found no origin or passed square beside the point. A path must
        // therefore begin at a pending neighbour, so the minimum below is finite.
        if (!FindPathHelper(point.Position, GetOrigin(point), direction.NonBlockingPoints, direction.PendingPoints))
            return false;

        var pending = direction.PendingPoints;
        pending.RemoveAt(0);
        float earliest = float.PositiveInfinity;
        foreach (var other in pending)
        {
            if (Array.Exists(_sides, side => point.Position + side == other.Position))
                earliest = MathF.Min(earliest, other.TimeOffset);
        }
        // A point due at 0.10 whose earliest pending neighbour is due at 0.20 moves to 0.21. If
        // that neighbour is put off in turn, this point can be deferred again.
        var deferred = point with { TimeOffset = earliest + DetourTime };
        // Inserting before the first later point keeps the list in time order, behind points with
        // an equal time. An index of -1 means that none is later.
        int index = pending.FindIndex(other => other.TimeOffset > deferred.TimeOffset);
        pending.Insert(index < 0 ? pending.Count : index, deferred);
        return true;
    }

    /// <summary>Hits a square and returns whether it stopped the projectile.</summary>
    private bool Hit(BurstDirection direction, BurstPoint point)
    {
        var square = point.Position;
        var anchor = point.ParentResult ?? root;
        var result = HitGem(direction, point, anchor as LuMoveResultsGemPieceDestroyed, out bool isBlocked);
        // A hit that only damaged obstacles lets nothing spread into the square, nor does the
        // square become a source for later ones.
        bool isSpreading = result is null || !HitOnlyObstacles(result, square);
        // Spread must run before Place, since it climbs from anchor through its parents, and Place
        // may detach and dispose anchor.
        if (isSpreading)
            Spread(direction, square, anchor, result);
        if (result is not null)
            Place(result, direction, point, anchor);
        if (isSpreading)
        {
            // The square's other layers are added only now, after Spread, so a rocket offers them
            // to the squares that follow and not to this one.
            foreach (var (z, _) in _board.GetGemsInSquare(square.X, square.Y))
            {
                if (z != square.Z)
                    direction.PossibleSpreaders.Add(square with { Z = z });
            }
        }
        return isBlocked;
    }

    /// <summary>
    /// Returns null when the projectile has no effect here. Only the path with a destroyed gem as
    /// source can report a block.
    /// </summary>
    private LuMoveResults? HitGem(BurstDirection direction, BurstPoint point, LuMoveResultsGemPieceDestroyed? source, out bool isBlocked)
    {
        isBlocked = false;
        var square = point.Position;
        // An empty square still yields a record, so behaviours in the square are triggered and
        // Place has something to attach.
        if (_board.GetGemAt(square) is not { } gem)
        {
            var miss = LuMoveResultsSquareHitByBurst.GetFromPool(0f, square, null, null, -1, direction.ProjectileID);
            _board.TriggerMatchInSquareBehaviors(square, miss, null, ref logic.RandomState);
            return miss;
        }
        if (direction.Direction == ProjectileType.DeferredPowerupExplosion)
            return gem.IsTopmost(Tag.Tappable) ? gem.OnDamaged(square, _board, ref logic.RandomState) : null;
        if (source is not null)
        {
            var piece = gem.GetTopmostPiece();
            // The record is made before OnHitByBurst runs, so it holds the topmost piece and its
            // extra hits from before the hit; -1 means that there is no piece.
            var hit = LuMoveResultsSquareHitByBurst.GetFromPool(0f, square, gem, piece, piece?.ExtraHits ?? -1, direction.ProjectileID);
            hit.AddIfAny(gem.OnHitByBurst(
                square, _board, source.DestroyedGemPiece, point, direction.ProjectileID, out isBlocked, ref logic.RandomState));
            hit.Blocked = isBlocked;
            return hit;
        }
        if (direction.OnlyAffectSquaresWithBursts && !gem.IsTopmost(Tag.Tappable))
            return null;

        // Every hit counts, also on pieces that otherwise take only one per turn.
        _board.GetGemAt(square.X - gem.PositionInGroup.X, square.Y - gem.PositionInGroup.Y, 0)
            ?.Pieces.ForEach(static piece => piece.ClearTag(Tag.Damaged));
        return gem.OnDamaged(square, _board, ref logic.RandomState);
    }

    /// <summary>Whether something was damaged while no gem or burst left the square.</summary>
    private static bool HitOnlyObstacles(LuMoveResults result, ZoPointInt3d square)
    {
        bool isHit = false;
        // The operands can't be swapped: IsCleared sets isHit while it walks the tree. A plain
        // miss sets nothing and gives false, so spreading goes on.
        return !IsCleared(result) && isHit;

        bool IsCleared(LuMoveResults node)
        {
            // Damage counts wherever it occurs in the tree, but a destroyed piece counts only if
            // its final position is this square.
            isHit |= node is LuMoveResultsGemPieceDamaged;
            if (node is LuMoveResultsGemPieceDestroyed destroyed && destroyed.FinalPosition == square)
            {
                isHit = true;
                if (destroyed.DestroyedGemPiece.HasTag(Tag.BasicGem) || destroyed.DestroyedGemPiece.HasTag(Tag.Burst))
                    return true;
            }
            for (int i = 0; i < node.GetNumberOfResultingActions(); i++)
            {
                if (IsCleared(node.ResultingAction(i)))
                    return true;
            }
            return false;
        }
    }

    /// <summary>
    /// Lets pieces below the play layer, such as tiles, spread into the square as they do into a match: from squares that a
    /// rocket has passed, and from the square of the burst, or else of the burst that set it off.
    /// </summary>
    private void Spread(BurstDirection direction, ZoPointInt3d square, LuMoveResults anchor, LuMoveResults? result)
    {
        List<MatchPoint> area = [new MatchPoint(null, CoreMatch: true, new ZoPointInt2d(square.X, square.Y))];
        var parent = GetParentForSpread(direction, anchor, result);
        // This is a range over the enum, so the rocket values must stay together between these
        // two.
        if (direction.Direction is >= ProjectileType.RocketUp and <= ProjectileType.RocketRight)
        {
            foreach (var spreader in direction.PossibleSpreaders)
            {
                if (_board.GetGemAt(spreader)?.OnSpreadFromMatch(spreader, _board, area) is not { } spread)
                    continue;
                parent.AddResultingAction(spread);
                // At most one passed square spreads per hit, the earliest one that can.
                break;
            }
        }

        var source = anchor as LuMoveResultsGemPieceDestroyed ?? anchor.Parent?.Parent as LuMoveResultsGemPieceDestroyed;
        // Climbs from burst to burst until some square spreads. If burst A set off burst B and
        // nothing under B spreads, A's square is tried next. Within one square every layer may
        // spread.
        for (bool hasSpread = false; source is not null && !hasSpread; source = FindDestroyedAncestor(source))
        {
            var origin = source.FinalPosition;
            foreach (var (z, gem) in _board.GetGemsInSquare(origin.X, origin.Y))
            {
                if (gem.OnSpreadFromMatch(origin with { Z = z }, _board, area) is not { } spread)
                    continue;
                parent.AddResultingAction(spread);
                hasSpread = true;
            }
        }
    }

    private static LuMoveResults GetParentForSpread(BurstDirection direction, LuMoveResults anchor, LuMoveResults? result)
    {
        if (result is null)
            return direction.Direction == ProjectileType.DeferredPowerupExplosion ? anchor.Parent ?? anchor : anchor;
        // When the hit only wraps a destroyed gem as its first child, the spread hangs on that
        // child.
        bool hasDestroyedChild = result.GetNumberOfResultingActions() > 0 && result.ResultingAction(0) is LuMoveResultsGemPieceDestroyed;
        return result is not LuMoveResultsGemPieceDestroyed && hasDestroyedChild ? result.ResultingAction(0) : result;
    }

    private static LuMoveResultsGemPieceDestroyed? FindDestroyedAncestor(LuMoveResults result)
    {
        // Starts at the parent, so the result itself is never returned and the loop in Spread
        // moves upwards.
        var ancestor = result.Parent;
        while (ancestor is not (null or LuMoveResultsGemPieceDestroyed))
            ancestor = ancestor.Parent;
        return (LuMoveResultsGemPieceDestroyed?)ancestor;
    }

    /// <summary>Adds a hit to the tree of results. The result of a deferred explosion replaces the record that stood for it.</summary>
    private void Place(LuMoveResults result, BurstDirection direction, BurstPoint point, LuMoveResults anchor)
    {
        // Added to the delay that the result may already have, not set in its place.
        result.DeltaTime += point.TimeOffset;
        // Root is never replaced, because it carries the whole firing.
        if (direction.Direction != ProjectileType.DeferredPowerupExplosion || anchor == root)
        {
            anchor.AddResultingAction(result);
            return;
        }
        var parent = anchor.Parent ?? root;
        parent.AddResultingAction(result);
        parent.DetachAction(anchor);
        anchor.Dispose();
    }
}
