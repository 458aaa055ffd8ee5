using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>Releases the start boosts. A record needs a key, so it has one that nothing reads.</summary>
public sealed class LuConfigEventPayloadApplyBoosts : LuConfigEventPayload
{
    public readonly ZoReadOnlyBool Unused = new(true);

    public override LuEventPayload MakeRuntimeObject() => new LuEventPayloadApplyBoosts();
}
