using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>Changes the shot's speed.</summary>
public sealed class LuConfigEventPayloadOverrideShootSpeed : LuConfigEventPayload
{
    public readonly ZoStringBackedEnum<LuEventPayloadOverrideShootSpeed.Mode> Mode = new(LuEventPayloadOverrideShootSpeed.Mode.Programmatic, ZoEnumType.Sequential);
    public readonly ZoReadOnlyFloat NewSpeed = new(40f, ZoValidityChecks.Positive);

    public override LuEventPayload MakeRuntimeObject() => new LuEventPayloadOverrideShootSpeed(Mode, NewSpeed);
}
