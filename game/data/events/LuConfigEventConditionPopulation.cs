/*
 * Holds a filter, a number and a comparator for a count of what is on the board, and builds the
 * runtime condition from them.
 */
using Lumbrel.Rules;
using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>Compares the number of pieces on the board.</summary>
public sealed class LuConfigEventConditionPopulation : LuConfigEventCondition
{
    /// <summary>
    /// With the comparator Less, the default of 1 is met by a count of 0.
    /// </summary>
    public readonly ZoReadonlyInt Requirement = new(1, NotNegative);
    public readonly ZoStringBackedEnum<LuEventConditionPopulation.Comparator> Comparator = new(LuEventConditionPopulation.Comparator.GreaterEqual, ZoEnumType.Sequential);
    public readonly LuConfigFilter Filter = new(ZoValidityChecks.Default);

    public override LuEventCondition MakeRuntimeObject()
        => new LuEventConditionPopulation(LuGemFilter.MakeFromConfig(Filter), Requirement, Comparator);
}
