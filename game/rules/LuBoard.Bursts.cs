using System.Linq;
using Lumbrel.Behaviours;
using Lumbrel.Data;
using Zorlane.Engine.Core;
using Prototype = Lumbrel.Data.LuDefinitionTableGems.Prototype;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Rules;

/// <summary>Counts what a burst would hit from a square, and chooses the burst that suits the square best.</summary>
public sealed partial class LuBoard
{
    private static readonly LuGemFilter _blockBurstsFilter = LuGemFilter.RequireTag(Tag.BlockBursts);

    // The search is depth-first, so this order decides in which order the gems of an area are found.
    private static readonly ZoPointInt3d[] _contiguousNeighbours = [ZoPointInt3d.Up, ZoPointInt3d.Right, ZoPointInt3d.Down, ZoPointInt3d.Left];

    // Of equally popular colours the first one wins.
    private static readonly (Tag Color, Tag Superwild, Prototype Piece)[] _superwildColors =
    [
        (Tag.Red, Tag.SuperwildRed, Prototype.RedSuperwild),
        (Tag.Blue, Tag.SuperwildBlue, Prototype.BlueSuperwild),
        (Tag.Purple, Tag.SuperwildPurple, Prototype.PurpleSuperwild),
        (Tag.Green, Tag.SuperwildGreen, Prototype.GreenSuperwild),
        (Tag.Orange, Tag.SuperwildOrange, Prototype.OrangeSuperwild),
        (Tag.Yellow, Tag.SuperwildYellow, Prototype.YellowSuperwild),
    ];

    private readonly List<ZoPointInt3d> _pointsToConsider = [];
    private readonly HashSet<ZoPointInt3d> _includedPoints = [];
    private readonly HashSet<ZoPointInt3d> _discardedPoints = [];
    private List<BurstDirection> _pendingBursts = [];
    private int _nextProjectileID;

    /// <summary>Gives a projectile its number, and queues it if it has squares to hit.</summary>
    public int AddBurstDirection(BurstDirection newDirection)
    {
        newDirection.ProjectileID = _nextProjectileID++;
        if (newDirection.PendingPoints.Count > 0)
            _pendingBursts.Add(newDirection);
        return newDirection.ProjectileID;
    }

    /// <summary>Returns the queued projectiles and starts a new queue.</summary>
    public List<BurstDirection> GrabPendingBursts()
    {
        if (_pendingBursts.Count == 0)
            return [];
        var pending = _pendingBursts;
        _pendingBursts = [];
        return pending;
    }

    /// <summary>Counts the useful squares that a dynamite or a rocket would hit from here.</summary>
    public int CountBurstViability(ZoPointInt3d origin, Prototype burstType, LuGameLogic logic)
    {
        if (burstType is not (Prototype.ABurst or Prototype.HBurst or Prototype.VBurst))
            return 0;

        bool isOnTile = GetGemAt(origin with { Z = LuSpreadFromMatchBehaviorTiles.TileZ })?.IsTopmost(Tag.Tile) == true;
        var targets = GenerateUnfilteredObstacles(
            logic.LevelDefinition.GetNamedEvent(logic.GoalEventName),
            logic,
            targetGoalsOnly: false,
            forVerticalBurst: burstType == Prototype.VBurst,
            includeTiles: isOnTile,
            mustHaveTileAdjacent: false,
            skipDroppingObstacles: false);
        return burstType switch
        {
            Prototype.ABurst => CountInArea(origin, targets),
            Prototype.HBurst => CountInRay(origin, ZoPointInt3d.Left, targets, isOnTile) + CountInRay(origin, ZoPointInt3d.Right, targets, isOnTile),
            _ => CountInRay(origin, ZoPointInt3d.Up, targets, isOnTile) + CountInRay(origin, ZoPointInt3d.Down, targets, isOnTile),
        };
    }

    public LuGemPiece MakeDynamiteOrRocketForBestDirection(ZoPointInt3d spawnLocation, LuGameLogic logic, ref ZoRandomGenerator randomState)
    {
        int vertical = CountBurstViability(spawnLocation, Prototype.VBurst, logic);
        int horizontal = CountBurstViability(spawnLocation, Prototype.HBurst, logic);
        int area = CountBurstViability(spawnLocation, Prototype.ABurst, logic);
        int best = Math.Max(area, Math.Max(vertical, horizontal));
        ReadOnlySpan<Prototype> choice = (vertical == best, horizontal == best, area == best) switch
        {
            (true, true, true) => [Prototype.VBurst, Prototype.HBurst, Prototype.ABurst, Prototype.ABurst, Prototype.ABurst, Prototype.ABurst],
            (true, true, false) => [Prototype.VBurst, Prototype.HBurst],
            (true, false, true) => [Prototype.VBurst, Prototype.ABurst, Prototype.ABurst, Prototype.ABurst],
            (false, true, true) => [Prototype.HBurst, Prototype.ABurst, Prototype.ABurst, Prototype.ABurst],
            (true, _, _) => [Prototype.VBurst],
            (_, true, _) => [Prototype.HBurst],
            _ => [Prototype.ABurst],
        };
        int drawn = choice.Length > 1 ? randomState.Range(0, choice.Length) : 0;
        return LuDefinitionTableGems.Instance.MakeGem(choice[drawn]);
    }

    public LuGemPiece MakeRocketForBestDirection(ZoPointInt3d spawnLocation, LuGameLogic logic, ref ZoRandomGenerator randomState)
    {
        int vertical = CountBurstViability(spawnLocation, Prototype.VBurst, logic);
        int horizontal = CountBurstViability(spawnLocation, Prototype.HBurst, logic);
        bool isVertical = vertical == horizontal ? randomState.Range(0, 2) == 0 : vertical > horizontal;
        return LuDefinitionTableGems.Instance.MakeGem(isVertical ? Prototype.VBurst : Prototype.HBurst);
    }

    /// <summary>
    /// Makes a superwild of the colour of which this board has most, minus what the reels can shoot; a plain burst when no colour
    /// stands out. Colours that already have a superwild come last.
    /// </summary>
    public LuGemPiece MakeSuperwildForMostPopularColor(LuGameLogic logic, ref ZoRandomGenerator randomState)
    {
        if (LuGameConfig.Instance.GetChooseSuperwildColor())
            return LuDefinitionTableGems.Instance.MakeGem(Prototype.ColorlessSuperwild);

        Span<int> scores = stackalloc int[_superwildColors.Length];
        Span<bool> hasSuperwild = stackalloc bool[_superwildColors.Length];
        bool hasNewColor = false;
        for (int i = 0; i < scores.Length; i++)
        {
            var color = LuGemFilter.RequireTag(_superwildColors[i].Color);
            scores[i] = CountGemGroups(color, onlyGemLevel: false) - 2 * logic.Reels.CountGemGroups(color, onlyGemLevel: false);
            hasSuperwild[i] = CountGemGroups(LuGemFilter.RequireTag(_superwildColors[i].Superwild), onlyGemLevel: false) > 0;
            hasNewColor |= scores[i] > 0 && !hasSuperwild[i];
        }

        int best = 0;
        for (int i = 0; i < scores.Length; i++)
        {
            if (hasNewColor && hasSuperwild[i])
                scores[i] = 0;
            if (scores[i] > scores[best])
                best = i;
        }
        var piece = scores[best] != 0 ? _superwildColors[best].Piece : randomState.Range(0, 3) switch
        {
            0 => Prototype.ABurst,
            1 => Prototype.HBurst,
            _ => Prototype.VBurst,
        };
        return LuDefinitionTableGems.Instance.MakeGem(piece);
    }

    /// <summary>
    /// Finds places for bursts of these types: one square per type, in their order. Returns an empty list on a board with too few
    /// plain gems.
    /// </summary>
    public List<ZoPointInt3d[]> GenerateBurstPlacementOptions(List<Prototype> burstTypes, LuGameLogic logic, bool allowSwappableRockets)
        => new LuBurstPlacement(this, burstTypes, logic, allowSwappableRockets).FindOptions();

    /// <summary>Finds the connected groups that match the criteria, starting at a square. A limit of 0 finds all.</summary>
    public List<ZoPointInt3d> CountContiguousGems(ZoPointInt3d initialPoint, LuGemFilter criteria, LuGemFilter? bannedCriteria, int countLimit)
    {
        var found = new List<ZoPointInt3d>();
        _pointsToConsider.Clear();
        _includedPoints.Clear();
        _discardedPoints.Clear();
        _pointsToConsider.Add(initialPoint);
        while (_pointsToConsider.Count > 0)
        {
            var point = _pointsToConsider[^1];
            _pointsToConsider.RemoveAt(_pointsToConsider.Count - 1);
            if (GetGemAt(point) is not { } gem)
                continue;
            if (!criteria.Matches(gem) || bannedCriteria?.Matches(gem) == true)
            {
                _discardedPoints.Add(point);
                continue;
            }
            if (_includedPoints.Add(point))
                found.Add(point);
            if (found.Count == countLimit)
                break;
            foreach (var side in _contiguousNeighbours)
            {
                var neighbour = point + side;
                if (IsPointOnBoard(neighbour) && !_includedPoints.Contains(neighbour) && !_discardedPoints.Contains(neighbour))
                    _pointsToConsider.Add(neighbour);
            }
        }
        return found;
    }

    /// <summary>
    /// Counts the targets around a dynamite. Below a piece that must reach the bottom, squares that become free when its blocker
    /// breaks count as well.
    /// </summary>
    private int CountInArea(ZoPointInt3d origin, List<ZoPointInt3d> targets)
    {
        int count = 0;
        for (int x = origin.X - 1; x <= origin.X + 1; x++)
        {
            bool isDropAbove = false;
            for (int y = 0; y <= origin.Y - 2; y++)
                isDropAbove |= _droppingFilter.Matches(GetGemAt(x, y, 0));

            bool isFreed = false;
            for (int y = origin.Y - 1; y <= origin.Y + 1; y++)
            {
                var square = new ZoPointInt3d(x, y, 0);
                if (!IsPointOnBoard(square))
                    continue;
                var gem = GetGemAt(square);
                if (square != origin && (targets.Contains(square) || isFreed && gem?.OnCanHammer() == true))
                    count++;
                isFreed |= isDropAbove && gem is not null && _immobileFilter.Matches(gem) && !gem.IsImmobileAfterBurstHit();
                isDropAbove |= _droppingFilter.Matches(gem);
            }
        }
        return count;
    }

    /// <summary>Counts the targets of a rocket on one side; from a square without a tile, squares beyond a tile count as well.</summary>
    private int CountInRay(ZoPointInt3d origin, ZoPointInt3d step, List<ZoPointInt3d> targets, bool isOnTile)
    {
        int count = 0;
        bool isTileSeen = false;
        for (var square = origin + step; IsPointOnBoard(square); square += step)
        {
            bool hasTile = GetGemsInSquare(square.X, square.Y).Any(static entry => _tileFilter.Matches(entry.Gem));
            if (targets.Contains(square) || isTileSeen && !isOnTile && !hasTile)
                count++;
            if (_blockBurstsFilter.Matches(GetGemAt(square)))
                break;
            isTileSeen |= hasTile;
        }
        return count;
    }
}
