/*
 * Holds the flag's name and hands it to LuEventPayloadSetVariable, which reports it only in real
 * play.
 */
using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>Sets a lesson's flag.</summary>
public sealed class LuConfigEventPayloadSetVariable : LuConfigEventPayload
{
    public readonly ZoReadOnlyString VariableName = new("");

    public override LuEventPayload MakeRuntimeObject() => new LuEventPayloadSetVariable(VariableName.ValueNotNull);
}
