/*
 * Builds a new runtime condition, which starts out not triggered, on each call.
 */
namespace Lumbrel.Data;

/// <summary>Has no settings.</summary>
public sealed class LuConfigEventConditionShifterUsed : LuConfigEventCondition
{
    public override LuEventCondition MakeRuntimeObject() => new LuEventConditionShifterUsed();
}
