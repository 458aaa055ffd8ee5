/*
 * Names a gem mix of the same level and the state to give it, and checks that the name exists.
 */
using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>Switches a gem mix on or off.</summary>
public sealed class LuConfigEventPayloadGemMix : LuConfigEventPayload
{
    [KeySet(typeof(LuConfigLevel), nameof(LuConfigLevel.GemMixTable))]
    public readonly ZoReadOnlyString MixName = new();
    public readonly ZoReadOnlyBool Activated = new(true);

    public override LuEventPayload MakeRuntimeObject() => new LuEventPayloadGemMix(MixName.ValueNotNull, Activated);

    public override string? DoCustomValidation()
    {
        if (MixName.IsNullOrUndefined)
            return "Event payload gem mix has undefined mix name.";
        if (LuConfigLevel.FindLevelOf(this) is not { } level)
            return LuConfigLevel.NoLevelMessage;
        // A missing mix has to be reported here, because LuEventPayloadGemMix ignores an unknown
        // name at run time and the payload would have no effect.
        return level.GemMixTable.ContainsKey(MixName.ValueNotNull)
            ? base.DoCustomValidation()
            : "Event payload gem mix refers to non-existent gem mix: " + MixName.Value;
    }
}
