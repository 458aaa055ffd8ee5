using System.Linq;
using Zorlane.Engine.Core;

namespace Lumbrel.Rules;

/// <summary>
/// Searches, counts and orders of gems. Squares are visited column by column from the left, each column from the top, and the
/// layers of a square from the deepest.
/// </summary>
public sealed partial class LuBoard
{
    private List<GemOrder> _pendingOrders = [];

    /// <summary>
    /// Finds the square of a group, for a big object its first one. Returns <see cref="NoSquare"/> when the group isn't on this
    /// board.
    /// </summary>
    public ZoPointInt3d FindGem(LuGemGroup gem)
    {
        for (int x = 0; x < Dimensions.X; x++)
        {
            for (int y = 0; y < Dimensions.Y; y++)
            {
                foreach (var entry in GetGemsInSquare(x, y))
                {
                    if (entry.Gem == gem)
                        return new ZoPointInt3d(x, y, entry.Z);
                }
            }
        }
        return NoSquare;
    }

    /// <summary>Finds the square of the group that holds a piece.</summary>
    public ZoPointInt3d FindGemPiece(LuGemPiece gemPiece)
    {
        for (int x = 0; x < Dimensions.X; x++)
        {
            for (int y = 0; y < Dimensions.Y; y++)
            {
                foreach (var entry in GetGemsInSquare(x, y))
                {
                    if (entry.Gem.FindPiece(gemPiece) >= 0)
                        return new ZoPointInt3d(x, y, entry.Z);
                }
            }
        }
        return NoSquare;
    }

    /// <summary>Counts the groups that the filter matches, including gems that are made for an order but not placed yet.</summary>
    public int CountGemGroups(LuGemFilter filter, bool onlyGemLevel)
    {
        int count = 0;
        foreach (var square in _pieces)
        {
            foreach (var entry in square)
            {
                if ((!onlyGemLevel || entry.Z == 0) && filter.Matches(entry.Gem))
                    count++;
            }
        }
        foreach (var order in _pendingOrders)
        {
            foreach (var gem in order.Form.Gems)
            {
                if (gem is not null && filter.Matches(gem))
                    count++;
            }
        }
        return count;
    }

    /// <summary>
    /// Draws one of the squares that the filter matches; <see cref="NoSquare"/> when there is none. If only the play layer is
    /// searched, an empty square can match.
    /// </summary>
    public ZoPointInt3d FindSquareMatchingFilter(LuGemFilter filter, ref ZoRandomGenerator randomSource, bool searchNonZeroZ)
    {
        var candidates = new List<ZoPointInt3d>();
        for (int x = 0; x < Dimensions.X; x++)
        {
            for (int y = 0; y < Dimensions.Y; y++)
            {
                if (!searchNonZeroZ)
                {
                    if (filter.Matches(GetGemAt(x, y, 0)))
                        candidates.Add(new ZoPointInt3d(x, y, 0));
                    continue;
                }
                foreach (var entry in GetGemsInSquare(x, y))
                {
                    if (filter.Matches(entry.Gem))
                        candidates.Add(new ZoPointInt3d(x, y, entry.Z));
                }
            }
        }
        return candidates.Count == 0 ? NoSquare : candidates[randomSource.Range(0, candidates.Count)];
    }

    /// <summary>Orders a gem from the mixes for a position. The origin is the square of the maker, if a maker orders it.</summary>
    public void OrderGem(ZoPointInt3d position, ZoPointInt3d origin, List<string> mixNames)
    {
        var form = _pendingOrders.Find(order => AreMixNamesSame(order.MixNames, mixNames)).Form;
        if (form is null)
        {
            form = new LuGemOrderForm();
            _pendingOrders.Add(new GemOrder(mixNames, form));
        }
        form.Positions.Add(position);
        form.Origins.Add(origin);
    }

    public List<GemOrder> GetGemOrders() => _pendingOrders;

    /// <summary>Starts a new list of orders. The old list stays unchanged for callers that still hold it.</summary>
    public void DoneWithGemOrders() => _pendingOrders = [];

    public bool HasOrderFor(ZoPointInt3d position)
    {
        foreach (var order in _pendingOrders)
        {
            if (order.Form.Positions.Contains(position))
                return true;
        }
        return false;
    }

    /// <summary>
    /// Calls the bottom behaviour of the lowest piece of every column, and of those above it while the behaviour says so.
    /// </summary>
    public LuMoveResults? TriggerAtBottomBehaviors(ref ZoRandomGenerator randomSource)
    {
        var entry = LuMoveResultsStateEntry.GetFromPool(0f, LuMoveResultsStateEntry.Reason.AtBottomCheck);
        for (int x = 0; x < Dimensions.X; x++)
        {
            bool keepGoing = true;
            for (int y = Dimensions.Y - 1; y >= 0 && keepGoing; y--)
            {
                if (GetGemAt(x, y, 0) is { } gem)
                    entry.AddIfAny(gem.OnAtBottom(new ZoPointInt3d(x, y, 0), this, out keepGoing, ref randomSource));
            }
        }
        if (entry.GetNumberOfResultingActions() > 0)
            return entry;
        entry.Dispose();
        return null;
    }

    /// <summary>Calls the match behaviours of every layer of a square after something was matched in it.</summary>
    public void TriggerMatchInSquareBehaviors(
        ZoPointInt3d pos, LuMoveResults parentResult, LuGemPiece? triggeringPiece, ref ZoRandomGenerator randomSource)
    {
        foreach (var entry in GetGemsInSquare(pos.X, pos.Y))
            parentResult.AddIfAny(entry.Gem.OnMatchInSquare(pos with { Z = entry.Z }, this, triggeringPiece, ref randomSource));
    }

    /// <summary>Whether two lists name the same mixes in the same order.</summary>
    public static bool AreMixNamesSame(List<string> left, List<string> right) => left == right || left.SequenceEqual(right);

    /// <summary>All squares that draw from the same mixes share one order.</summary>
    public readonly record struct GemOrder(List<string> MixNames, LuGemOrderForm Form);
}
