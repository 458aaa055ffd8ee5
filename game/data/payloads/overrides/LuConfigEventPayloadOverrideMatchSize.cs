using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>Changes the smallest match.</summary>
public sealed class LuConfigEventPayloadOverrideMatchSize : LuConfigEventPayload
{
    public readonly ZoStringBackedEnum<LuEventPayloadOverrideMatchSize.Mode> Mode = new(LuEventPayloadOverrideMatchSize.Mode.Programmatic, ZoEnumType.Sequential);
    public readonly ZoReadonlyInt NewSize = new(3, ZoValidityChecks.Positive);

    public override LuEventPayload MakeRuntimeObject() => new LuEventPayloadOverrideMatchSize(Mode, NewSize);
}
