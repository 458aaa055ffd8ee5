/*
 * Builds a new runtime condition on each call, with no values to pass.
 */
namespace Lumbrel.Data;

/// <summary>Has no settings.</summary>
public sealed class LuConfigEventConditionLevelStart : LuConfigEventCondition
{
    public override LuEventCondition MakeRuntimeObject() => new LuEventConditionLevelStart();
}
