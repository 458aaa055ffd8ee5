/*
 * Holds a piece filter, a number and a comparator, and converts the filter to its runtime form
 * when the condition is built.
 */
using Lumbrel.Rules;
using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>Counts matched pieces.</summary>
public sealed class LuConfigEventConditionGetGem : LuConfigEventCondition
{
    /// <summary>
    /// Zero is allowed; with GreaterEqual the condition is then met before any match.
    /// </summary>
    public readonly ZoReadonlyInt Requirement = new(1, NotNegative);
    public readonly ZoStringBackedEnum<LuEventConditionGetGem.Comparator> Comparator = new(LuEventConditionGetGem.Comparator.GreaterEqual, ZoEnumType.Sequential);
    public readonly LuConfigFilter Filter = new(ZoValidityChecks.Default);

    public override LuEventCondition MakeRuntimeObject()
        => new LuEventConditionGetGem(LuGemFilter.MakeFromConfig(Filter), Requirement, Comparator);
}
