using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>Changes the next fill of the reels.</summary>
public sealed class LuConfigEventOverrideReels : LuConfigEventPayload
{
    public readonly LuConfigPattern ReelPattern = new();
    public readonly ZoReadOnlyBool SpinNow = new(false);

    public override LuEventPayload MakeRuntimeObject() => new LuEventPayloadOverrideReels(ReelPattern, SpinNow);
}
