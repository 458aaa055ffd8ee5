using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>Makes a trick free.</summary>
public sealed class LuConfigEventPayloadSetInfiniteTricks : LuConfigEventPayload
{
    public readonly ZoReadOnlyBool Infinite = new(false);
    public readonly ZoStringBackedEnum<LuEventPayloadSetInfiniteTricks.TrickType> TrickType = new(LuEventPayloadSetInfiniteTricks.TrickType.Hammer, ZoEnumType.Sequential);

    public override LuEventPayload MakeRuntimeObject() => new LuEventPayloadSetInfiniteTricks(Infinite, TrickType);
}
