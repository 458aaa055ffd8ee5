/*
 * Builds a new runtime condition on each call; the result depends on game state alone.
 */
namespace Lumbrel.Data;

/// <summary>Has no settings.</summary>
public sealed class LuConfigEventConditionSpinButtonEnabled : LuConfigEventCondition
{
    public override LuEventCondition MakeRuntimeObject() => new LuEventConditionSpinButtonEnabled();
}
