/*
 * Fires bursts, one at a time or kind by kind, and merges neighbouring ones into a single piece.
 * Firing goes through FirePowerup, which hands the starting points to LuBurstFiring and returns
 * the tree of results. A combined superwild needs two calls: RunCombinedSuperwild changes gems and
 * remembers their squares in _combinedSuperwildDestinations, then FireConvertedPowerups fires
 * those squares. Methods that may find nothing to do return null. The usage counters raised along
 * the way end up in the analytics.
 */
using Lumbrel.Data;
using Zorlane.Engine.Core;
using Tag = Lumbrel.Rules.LuGemPiece.Tag;

namespace Lumbrel.Rules;

/// <summary>Firing bursts and combining them.</summary>
public sealed partial class LuGameLogic
{
    /// <summary>Seconds between two bursts that a combined superwild made.</summary>
    private const float SuperwildComboDelay = 0.1f;

    private static readonly LuGemFilter _tappableFilter = LuGemFilter.RequireTag(Tag.Tappable);
    private static readonly LuGemFilter _obstacleOrContainerFilter = new(Tag.Obstacle, LuGemFilter.Operator.Or, Tag.Container);

    /// <summary>
    /// The order of the array is the order of firing, as FireNextTypeOfPowerups takes the first
    /// kind present on the board. Horizontal and vertical rockets form one kind, so they fire
    /// together.
    /// </summary>
    private static readonly LuGemFilter[] _powerupKinds =
        [new(Tag.HBurst, LuGemFilter.Operator.Or, Tag.VBurst), LuGemFilter.RequireTag(Tag.ABurst), LuGemFilter.RequireTag(Tag.Superwild)];

    /// <summary>
    /// Squares that RunCombinedSuperwild has filled and that still have to fire. They add up over
    /// several calls until FireConvertedPowerups takes them all.
    /// </summary>
    private readonly List<ZoPointInt3d> _combinedSuperwildDestinations = [];
    private int _hBurstsUsed;
    private int _vBurstsUsed;
    private int _aBurstsUsed;
    private int _superWildsUsed;
    /// <summary>
    /// Combined bursts count here and not under their parts. The count rises when such a piece is
    /// used, not when TryToCombinePowerups makes it.
    /// </summary>
    private int _comboBurstsUsed;

    /// <summary>Fires the tappable piece that the player tapped.</summary>
    public LuMoveResults FireSinglePowerup(ZoPointInt2d position)
    {
        LevelDefinition.ProcessTurnStart();
        BeginPostMove();
        Board.MatchSizeForScore = 0;
        // Counted before firing, because afterwards the piece may be gone from its square. An
        // empty square counts nothing.
        if (Board.GetGemAt(position.X, position.Y, 0)?.GetTopmostPiece() is { } burst)
            CountUse(burst);
        var results = FirePowerup([position]);
        ShowChangeToEvents(results);
        return results;
    }

    /// <summary>Hits the squares with all that follows. Without squares, fires the bursts that are queued on the board.</summary>
    public LuMoveResults FirePowerup(List<ZoPointInt2d> positions)
    {
        var results = LuMoveResultsStateEntry.GetFromPool(0f, LuMoveResultsStateEntry.Reason.FiringBurst);
        // An empty list is a signal: it fetches what was queued with Board.AddBurstDirection.
        // Otherwise each position becomes a direction of its own, with a single point and no
        // delay.
        var directions = positions.Count == 0
            ? Board.GrabPendingBursts()
            : positions.ConvertAll(position => new LuBoard.BurstDirection([new BurstPoint(new ZoPointInt3d(position.X, position.Y, 0), 0f, results)]));
        new LuBurstFiring(this, results).Run(directions);
        return results;
    }

    /// <summary>Combines neighbouring tappable pieces into one; null when there is nothing to combine.</summary>
    public LuMoveResults? TryToCombinePowerups(ZoPointInt3d initialPosition)
    {
        // Comparing with true also covers an empty square, where the result is null.
        if (!LuGameConfig.Instance.GetCombos() || Board.GetGemAt(initialPosition)?.IsTopmost(Tag.Tappable) != true)
            return null;
        var positions = Board.CountContiguousGems(initialPosition, _tappableFilter, _obstacleOrContainerFilter, countLimit: 0);
        // A single position is the starting piece without a neighbour to merge with.
        if (positions.Count <= 1)
            return null;

        var results = LuMoveResultsStateEntry.GetFromPool(0f, LuMoveResultsStateEntry.Reason.CombiningBursts);
        // Components and destroyed records are read from the board, so both must be collected
        // before the gems are removed below.
        var components = positions.ConvertAll(position => Board.GetGemAt(position)!.GetPieceAt(0));
        for (int i = 0; i < positions.Count; i++)
        {
            results.AddResultingAction(LuMoveResultsGemPieceDestroyed.GetFromPool(
                0f, LuMoveResultsGemPieceDestroyed.Reason.CombiningBursts, positions[i], components[i], Board.GetGemAt(positions[i])!, null));
        }
        positions.ForEach(Board.RemoveGemAt);

        var combined = new LuGemGroup();
        combined.AddPiece(LuDefinitionTableGems.Instance.MakeCombinedGem(components));
        // The merged piece takes the square where the combination began; the other squares are
        // left without their gems.
        Board.InsertGemAt(combined, initialPosition);
        results.AddResultingAction(LuMoveResultsGemPieceCreated.GetFromPool(
            0f, LuMoveResultsGemPieceCreated.Reason.CombiningBursts, initialPosition, combined.GetPieceAt(0), combined, 0, components));

        // The turn starts after the merge, so an attempt that returned null above doesn't start
        // one.
        LevelDefinition.ProcessTurnStart();
        BeginPostMove();
        ShowChangeToEvents(results);
        Board.MatchSizeForScore = 0;
        return results;
    }

    /// <summary>
    /// Lets a superwild that was combined with other bursts turn gems into such bursts. <see cref="FireConvertedPowerups"/> fires
    /// them.
    /// </summary>
    public LuMoveResults? RunCombinedSuperwild(ZoPointInt3d initialPosition)
    {
        if (Board.GetGemAt(initialPosition) is not { } gem || gem.GetTopmostPiece() is not { } burst || !IsCombinedSuperwild(burst))
            return null;
        // The damage is what turns the gems into bursts. If it yields no results, neither the list
        // of destinations nor the counter changes.
        if (gem.OnDamaged(initialPosition, Board, ref RandomState) is not { } results)
            return null;
        foreach (var created in results.GetResultingActions<LuMoveResultsGemPieceCreated>())
            _combinedSuperwildDestinations.Add(created.InitialPosition);
        ShowChangeToEvents(results);
        _comboBurstsUsed++;
        return results;
    }

    /// <summary>Fires the bursts that a combined superwild made, one after another.</summary>
    public LuMoveResults? FireConvertedPowerups()
    {
        if (_combinedSuperwildDestinations.Count == 0)
            return null;
        // Copied and cleared before firing, so a square fires once, and squares that are added
        // later wait for the next call.
        ZoPointInt3d[] destinations = [.. _combinedSuperwildDestinations];
        _combinedSuperwildDestinations.Clear();
        for (int i = 0; i < destinations.Length; i++)
        {
            // The delay grows with the place in the list: three destinations start after 0, 0.1
            // and 0.2 seconds.
            Board.AddBurstDirection(new LuBoard.BurstDirection([new BurstPoint(destinations[i], i * SuperwildComboDelay, null)])
            {
                OnlyAffectSquaresWithBursts = true,
            });
        }
        // The empty list makes FirePowerup take the directions queued just above.
        var results = FirePowerup([]);
        // Vaults are hit after the firing, since a vault must be topmost by then, and before the
        // events are told, so that the results they get include this damage.
        foreach (var destination in destinations)
            DamageVault(results, destination);
        ShowChangeToEvents(results);
        return results;
    }

    /// <summary>Fires all bursts of one kind: rockets first, then dynamites, then superwilds.</summary>
    public LuMoveResults? FireNextTypeOfPowerups()
    {
        if (Array.Find(_powerupKinds, kind => Board.CountGemGroups(kind, onlyGemLevel: false) > 0) is not { } filter)
            return null;
        var positions = new List<ZoPointInt2d>();
        for (int x = 0; x < Board.Dimensions.X; x++)
        {
            for (int y = 0; y < Board.Dimensions.Y; y++)
            {
                if (filter.Matches(Board.GetGemAt(x, y, 0)))
                    positions.Add(new ZoPointInt2d(x, y));
            }
        }
        var results = FirePowerup(positions);
        ShowChangeToEvents(results);
        return results;
    }

    /// <summary>
    /// Three tags are required together, plus at least one rocket or dynamite tag. A combined piece
    /// with no burst tag besides Superwild fails.
    /// </summary>
    private static bool IsCombinedSuperwild(LuGemPiece piece)
        => piece.HasTag(Tag.Tappable) && piece.HasTag(Tag.CombinedBurst) && piece.HasTag(Tag.Superwild)
        && (piece.HasTag(Tag.ABurst) || piece.HasTag(Tag.HBurst) || piece.HasTag(Tag.VBurst));

    private void CountUse(LuGemPiece burst)
    {
        // Returning early keeps the parts out of the other counters: a combined piece with rocket
        // and dynamite tags adds one to the combos and nothing else.
        if (burst.HasTag(Tag.CombinedBurst))
        {
            _comboBurstsUsed++;
            return;
        }
        if (burst.HasTag(Tag.ABurst))
            _aBurstsUsed++;
        if (burst.HasTag(Tag.HBurst))
            _hBurstsUsed++;
        if (burst.HasTag(Tag.VBurst))
            _vBurstsUsed++;
        if (burst.HasTag(Tag.Superwild))
            _superWildsUsed++;
    }

    /// <summary>A vault that became visible under a converted burst takes a hit from it as well.</summary>
    private void DamageVault(LuMoveResults firing, ZoPointInt3d position)
    {
        // OnDamaged stands last because it acts on the board, so it must run only when a vault is
        // on top.
        if (Board.GetGemAt(position) is not { } gem || !gem.IsTopmost(Tag.Vault) || gem.OnDamaged(position, Board, ref RandomState) is not { } damage)
            return;
        // The damage is attached below the record of the piece destroyed on this square, which
        // makes it a consequence of that. Without such a record it has no place in the tree and is
        // disposed.
        if (FindDestroyedAt(firing, position) is { } destroyed)
            destroyed.AddResultingAction(damage);
        else
            damage.Dispose();
    }

    /// <summary>Finds the record of a piece that was destroyed here, searching the tree level by level.</summary>
    private static LuMoveResults? FindDestroyedAt(LuMoveResults root, ZoPointInt3d position)
    {
        var nodes = new List<LuMoveResults> { root };
        // The list works as a queue: Count is read anew in each round, so the children appended
        // below are visited too, after the nodes of the levels above. The match nearest to the
        // root therefore wins.
        for (int head = 0; head < nodes.Count; head++)
        {
            if (nodes[head] is LuMoveResultsGemPieceDestroyed destroyed && destroyed.FinalPosition == position)
                return destroyed;
            for (int i = 0; i < nodes[head].GetNumberOfResultingActions(); i++)
                nodes.Add(nodes[head].ResultingAction(i));
        }
        return null;
    }
}
