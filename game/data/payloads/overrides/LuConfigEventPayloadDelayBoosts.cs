using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>Holds the start boosts back.</summary>
public sealed class LuConfigEventPayloadDelayBoosts : LuConfigEventPayload
{
    public readonly ZoReadOnlyBool Delay = new(true);

    public override LuEventPayload MakeRuntimeObject() => new LuEventPayloadDelayBoosts(Delay);
}
