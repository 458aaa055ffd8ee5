/*
 * Finds squares for new bursts by trying combinations of candidates, where tuple[k] is the square
 * for burstTypes[k]. FindOptions runs its passes from strict to lax, and FindTuples builds the
 * tuples for each pass and keeps those that satisfy its test. The tests weigh the distance between
 * squares, the distance to tappable gems already on the board, and viability, which is cached. An
 * instance therefore fits one state of the board and must not be used after a change.
 */
using Zorlane.Engine.Core;
using Prototype = Lumbrel.Data.LuDefinitionTableGems.Prototype;

namespace Lumbrel.Rules;

/// <summary>
/// Finds squares on which new bursts are useful and far apart. Each pass demands less than the one before, until there are enough
/// squares to choose from.
/// </summary>
internal sealed class LuBurstPlacement(LuBoard board, List<Prototype> burstTypes, LuGameLogic logic, bool allowSwappableRockets)
{
    private static readonly LuGemFilter _tappableFilter = LuGemFilter.RequireTag(LuGemPiece.Tag.Tappable);

    // The board doesn't change during the search, so each square is judged only once.
    private readonly Dictionary<(ZoPointInt3d Square, Prototype Type), int> _viabilities = [];

    private delegate bool TupleTest(ZoPointInt3d[] tuple);

    public List<ZoPointInt3d[]> FindOptions()
    {
        // Gems under the treasure rule are skipped in the first four passes and admitted only when
        // even the laxest of those finds too few.
        ReadOnlySpan<(TupleTest Test, bool SkipTreasures)> passes =
        [
            (IsFarApart, true), (IsApart, true), (IsUseful, true), (IsAnything, true), (IsFarApart, false), (IsApart, false), (IsAnything, false),
        ];
        var options = new List<ZoPointInt3d[]>();
        foreach (var (test, skipTreasures) in passes)
        {
            // Each pass replaces the options of the one before. If none finds enough, the last
            // result is returned, which may be short or empty.
            options = FindTuples(test, skipTreasures);
            if (options.Count >= 2 * burstTypes.Count)
                break;
        }
        return options;
    }

    /// <summary>Tries every combination of plain gems; the first type's square changes fastest.</summary>
    private List<ZoPointInt3d[]> FindTuples(TupleTest test, bool skipTreasures)
    {
        var candidates = board.GenerateUnfilteredBasicGems(skipTreasures);
        var found = new List<ZoPointInt3d[]>();
        // With no candidates this becomes 0, so the loop never runs and never divides by zero.
        // With no burst types it stays 1 and yields one empty tuple.
        int combinations = 1;
        foreach (var _ in burstTypes)
            combinations = unchecked(combinations * candidates.Count);

        var tuple = new ZoPointInt3d[burstTypes.Count];
        for (int i = 0; i < combinations; i++)
        {
            // Reads i as a number in base candidates.Count, one digit per type. With 10
            // candidates, i = 37 picks candidate 7 for the first type and 3 for the second.
            for (int k = 0, rest = i; k < tuple.Length; k++, rest /= candidates.Count)
                tuple[k] = candidates[rest % candidates.Count];
            if (IsEveryPair(tuple, static (a, b) => a != b) && test(tuple))
                found.Add([.. tuple]);
        }
        return found;
    }

    /// <summary>
    /// Needs a free column between any two squares and no tappable gem in a square's own or
    /// adjacent columns. The costlier viability count comes last, so failed tuples skip it.
    /// </summary>
    private bool IsFarApart(ZoPointInt3d[] tuple)
        => IsEveryPair(tuple, static (a, b) => Math.Abs(a.X - b.X) > 1)
        && Array.TrueForAll(tuple, square => !HasTappableInColumns(square))
        && HasViability(tuple, minimum: 2);

    /// <summary>
    /// Near columns are fine if the rows are at least 3 apart: (2,1) and (3,4) pass, (2,1) and
    /// (3,3) don't.
    /// </summary>
    private bool IsApart(ZoPointInt3d[] tuple)
        => IsEveryPair(tuple, static (a, b) => Math.Abs(a.X - b.X) > 1 || Math.Abs(a.Y - b.Y) >= 3)
        && Array.TrueForAll(tuple, square => !HasTappableNearby(square))
        && HasViability(tuple, minimum: 2);

    private bool IsUseful(ZoPointInt3d[] tuple) => HasViability(tuple, minimum: 1);

    private static bool IsAnything(ZoPointInt3d[] tuple) => true;

    /// <summary>
    /// Tests each pair in one order only, so the test must be symmetric. Tuples with fewer than two
    /// squares pass.
    /// </summary>
    private static bool IsEveryPair(ZoPointInt3d[] tuple, Func<ZoPointInt3d, ZoPointInt3d, bool> test)
    {
        for (int i = 0; i < tuple.Length; i++)
        {
            for (int j = i + 1; j < tuple.Length; j++)
            {
                if (!test(tuple[i], tuple[j]))
                    return false;
            }
        }
        return true;
    }

    private bool HasTappableInColumns(ZoPointInt3d square)
        => board.FilterColumn(_tappableFilter, square.X)
        || board.FilterColumn(_tappableFilter, square.X - 1)
        || board.FilterColumn(_tappableFilter, square.X + 1);

    private bool HasTappableNearby(ZoPointInt3d square)
    {
        // The window of 3 columns by 5 rows applies the same distances as the pair test in
        // IsApart. It may reach over the edge, where GetGemAt gives null.
        for (int x = square.X - 1; x <= square.X + 1; x++)
        {
            for (int y = square.Y - 2; y <= square.Y + 2; y++)
            {
                if (_tappableFilter.Matches(board.GetGemAt(x, y, 0)))
                    return true;
            }
        }
        return false;
    }

    private bool HasViability(ZoPointInt3d[] tuple, int minimum)
    {
        for (int i = 0; i < tuple.Length; i++)
        {
            // Types other than these three have no demand on their square.
            bool isEnough = burstTypes[i] switch
            {
                Prototype.VBurst => IsRocketViable(tuple[i], Prototype.VBurst, Prototype.HBurst, minimum),
                Prototype.HBurst => IsRocketViable(tuple[i], Prototype.HBurst, Prototype.VBurst, minimum),
                Prototype.ABurst => GetViability(tuple[i], Prototype.ABurst) >= minimum,
                _ => true,
            };
            if (!isEnough)
                return false;
        }
        return true;
    }

    /// <summary>
    /// If rockets may be swapped, it is enough that one of the two directions is viable here.
    /// </summary>
    private bool IsRocketViable(ZoPointInt3d square, Prototype type, Prototype otherType, int minimum)
        => GetViability(square, type) >= minimum || allowSwappableRockets && GetViability(square, otherType) >= minimum;

    private int GetViability(ZoPointInt3d square, Prototype type)
    {
        // The count itself is cached, not a verdict, because passes ask with different minimums.
        if (!_viabilities.TryGetValue((square, type), out int viability))
            _viabilities[(square, type)] = viability = board.CountBurstViability(square, type, logic);
        return viability;
    }
}
