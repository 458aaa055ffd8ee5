/*
 * Holds the settings for counting gem groups from one named mix and builds the runtime condition
 * from them. The custom validation ties the name to the level that contains this record: the mix
 * must be in the level's table and must not be one of its reel mixes.
 */
using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>Counts gems from a named board mix.</summary>
public sealed class LuConfigEventConditionEmitCount : LuConfigEventCondition
{
    public readonly ZoReadonlyInt Requirement = new(0, NotNegative);
    [KeySet(typeof(LuConfigLevel), nameof(LuConfigLevel.GemMixTable))]
    public readonly ZoReadOnlyString MixName = new("", ZoValidityChecks.NotEmpty);
    public readonly ZoStringBackedEnum<LuEventConditionEmitCount.Comparator> Comparator = new(LuEventConditionEmitCount.Comparator.GreaterEqual, ZoEnumType.Sequential);

    public override LuEventCondition MakeRuntimeObject() => new LuEventConditionEmitCount(MixName.ValueNotNull, Requirement, Comparator);

    public override string? DoCustomValidation()
    {
        if (MixName.IsNull)
            return "Event condition emit count has undefined mix name.";
        // Both remaining checks read tables of the level, so a record outside a level is reported
        // here instead.
        if (LuConfigLevel.FindLevelOf(this) is not { } level)
            return LuConfigLevel.NoLevelMessage;
        string name = MixName.ValueNotNull;
        if (!level.GemMixTable.ContainsKey(name))
            return "Event condition emit count refers to non-existent gem mix: " + name;
        foreach (var reelMix in level.ReelMixNames)
        {
            if (reelMix.Value == name)
            {
                return "Event condition emit count refers to a reel piece mix " + name
                    + " which is illegal because it will conflict with no-bad-spin evaluation. Use a reel enter event condition instead.";
            }
        }
        // Reached only with a name that is in the table and not used by a reel.
        return base.DoCustomValidation();
    }
}
