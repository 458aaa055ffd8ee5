using System.Linq;
using Zorlane.Engine.Core;

namespace Lumbrel.Rules;

/// <summary>Searches, counts and orders. Squares are walked column by column from the left, each from the top, the deepest layer first.</summary>
public sealed partial class LuBoard
{
    private List<GemOrder> _pendingOrders = [];

    /// <summary>Where a group stands; the first square of a big object. No square when it isn't here.</summary>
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

    /// <summary>Where the group that holds a piece stands.</summary>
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

    /// <summary>How many groups pass, gems that are made for an order but not placed yet included.</summary>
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

    /// <summary>Draws one of the squares that pass; no square when there is none. Without the other layers an empty square can pass.</summary>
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

    /// <summary>Asks for a gem from the mixes at a position; a maker's square is its origin.</summary>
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

    /// <summary>Forgets the orders; who holds the old list keeps it.</summary>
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

    /// <summary>Lets the lowest piece of every column react to the bottom, and those above it for as long as it says so.</summary>
    public LuMoveResults? TriggerAtBottomBehaviors(ref ZoRandomGenerator randomSource)
    {
        var entry = LuMoveResultsStateEntry.GetFromPool(0f, LuMoveResultsStateEntry.Reason.AtBottomCheck);
        for (int x = 0; x < Dimensions.X; x++)
        {
            bool keepGoing = true;
            for (int y = Dimensions.Y - 1; y >= 0 && keepGoing; y--)
            {
                if (GetGemAt(x, y, 0) is { } gem)
                    entry.AddAnswer(gem.OnAtBottom(new ZoPointInt3d(x, y, 0), this, out keepGoing, ref randomSource));
            }
        }
        if (entry.GetNumberOfResultingActions() > 0)
            return entry;
        entry.Dispose();
        return null;
    }

    /// <summary>Tells every layer of a square that something was matched in it.</summary>
    public void TriggerMatchInSquareBehaviors(
        ZoPointInt3d pos, LuMoveResults parentResult, LuGemPiece? triggeringPiece, ref ZoRandomGenerator randomSource)
    {
        foreach (var entry in GetGemsInSquare(pos.X, pos.Y))
            parentResult.AddAnswer(entry.Gem.OnMatchInSquare(pos with { Z = entry.Z }, this, triggeringPiece, ref randomSource));
    }

    /// <summary>Whether two lists name the same mixes in the same order.</summary>
    public static bool AreMixNamesSame(List<string> left, List<string> right) => left == right || left.SequenceEqual(right);

    /// <summary>Everything that draws from the same mixes shares an order.</summary>
    public readonly record struct GemOrder(List<string> MixNames, LuGemOrderForm Form);
}
