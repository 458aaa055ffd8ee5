using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>A scripted event of a level file. Its key in the event table is its name.</summary>
public sealed class LuConfigEvent : ZoDictionary
{
    public readonly ZoReadOnlyBool Active = new(true);
    public readonly ZoReadOnlyBool LimitFiring = new(true);
    public readonly ZoList<LuConfigEventConditionUnion> Conditions = new(ZoValidityChecks.NotEmpty);
    public readonly ZoList<LuConfigEventPayloadUnion> Payloads = new(ZoValidityChecks.NotEmpty);
}
