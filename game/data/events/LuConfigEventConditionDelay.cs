/*
 * Turns the configured number of moves, zero or more, into a new runtime condition that does the
 * counting.
 */
using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>Counts moves.</summary>
public sealed class LuConfigEventConditionDelay : LuConfigEventCondition
{
    public readonly ZoReadonlyInt Delay = new(0, NotNegative);

    public override LuEventCondition MakeRuntimeObject() => new LuEventConditionDelay(Delay);
}
