using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>Releases the start boosts. Every record needs a key, so this one has a key that isn't used.</summary>
public sealed class LuConfigEventPayloadApplyBoosts : LuConfigEventPayload
{
    public readonly ZoReadOnlyBool Unused = new(true);

    public override LuEventPayload MakeRuntimeObject() => new LuEventPayloadApplyBoosts();
}
