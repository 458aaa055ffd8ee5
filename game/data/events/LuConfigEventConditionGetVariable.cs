/*
 * Passes a flag's name and the wanted value to the runtime condition; with HasSeen left at false,
 * an unset flag is what meets it.
 */
using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>Checks a lesson's flag.</summary>
public sealed class LuConfigEventConditionGetVariable : LuConfigEventCondition
{
    public readonly ZoReadOnlyString VariableName = new("", ZoValidityChecks.NotEmpty);
    public readonly ZoReadOnlyBool HasSeen = new(false);

    public override LuEventCondition MakeRuntimeObject() => new LuEventConditionGetVariable(VariableName.ValueNotNull, HasSeen);
}
