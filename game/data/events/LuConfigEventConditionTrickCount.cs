/*
 * Holds which trick to count, a number and a comparator; the defaults ask for at least one hammer.
 */
using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>Compares the number of the player's hammers or shifters.</summary>
public sealed class LuConfigEventConditionTrickCount : LuConfigEventCondition
{
    public readonly ZoStringBackedEnum<LuEventConditionTrickCount.TrickType> TrickType = new(LuEventConditionTrickCount.TrickType.Hammer, ZoEnumType.Sequential);
    public readonly ZoReadonlyInt Requirement = new(1, NotNegative);
    public readonly ZoStringBackedEnum<LuEventConditionTrickCount.Comparator> Comparator = new(LuEventConditionTrickCount.Comparator.GreaterEqual, ZoEnumType.Sequential);

    /// <summary>
    /// This constructor takes the comparator before the number, the reverse of the order used for
    /// matched pieces and population.
    /// </summary>
    public override LuEventCondition MakeRuntimeObject() => new LuEventConditionTrickCount(TrickType, Comparator, Requirement);
}
