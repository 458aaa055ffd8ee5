/*
 * Holds a trick type, hammer unless the level says otherwise, and an amount, which convert
 * implicitly to plain values for the runtime payload.
 */
using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>Grants tricks.</summary>
public sealed class LuConfigEventPayloadGrantTricks : LuConfigEventPayload
{
    public readonly ZoStringBackedEnum<LuEventPayloadGrantTricks.TrickType> TrickType = new(LuEventPayloadGrantTricks.TrickType.Hammer, ZoEnumType.Sequential);
    public readonly ZoReadonlyInt DeltaTricks = new(0, ZoValidityChecks.Positive);

    public override LuEventPayload MakeRuntimeObject() => new LuEventPayloadGrantTricks(TrickType, DeltaTricks);
}
