/*
 * Looks up the correction for a level in a list of ranges, and reports overlapping ranges during
 * validation.
 */
using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>Ranges of levels that must not overlap. If they do, the later one counts.</summary>
public sealed class LuLevelAdjustmentTable() : ZoList<LuLevelAdjustmentRange>(ZoValidityChecks.Optional)
{
    public int GetAdjustmentForLevel(int level)
    {
        // Runs backwards so that the later of two overlapping entries wins.
        for (int i = Count - 1; i >= 0; i--)
        {
            if (this[i].IsLevelInRange(level))
                return this[i].Adjustment;
        }
        return 0;
    }

    public override string? DoCustomValidation()
    {
        for (int i = 0; i < Count - 1; i++)
        {
            // Starting at i + 1 compares each pair once and no entry with itself.
            for (int j = i + 1; j < Count; j++)
            {
                // Invalid entries are left out, because the comparison expects ranges whose ends
                // are in order.
                if (this[i].IsValid() && this[j].IsValid() && FindOverlap(i, j) is { } message)
                    return message;
            }
        }
        return base.DoCustomValidation();
    }

    private string? FindOverlap(int i, int j)
    {
        int firstI = this[i].FirstLevel, lastI = this[i].LastLevel;
        int firstJ = this[j].FirstLevel, lastJ = this[j].LastLevel;
        if (firstI >= firstJ && lastI <= lastJ)
            return $"Entry {i} is inside the range of entry {j}";
        if (firstI <= firstJ && lastI >= lastJ)
            return $"Entry {j} is inside the range of entry {i}";
        // Containment is ruled out by now, so any overlap left has one end of entry i inside entry
        // j. For 1 to 5 and 4 to 8, that is the last level, 5.
        if (this[j].IsLevelInRange(firstI))
            return $"First level {firstI} of entry {i} is inside the range of entry {j}";
        return this[j].IsLevelInRange(lastI) ? $"Last level {lastI} of entry {i} is inside the range of entry {j}" : null;
    }
}
