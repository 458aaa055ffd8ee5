/*
 * Pairs a talk bubble with a phase; the bubble settings go to the runtime payload as configured,
 * without conversion to a separate runtime type.
 */
using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>Shows a talk bubble.</summary>
public sealed class LuConfigEventPayloadTalkBubble : LuConfigEventPayload
{
    public readonly LuConfigTalkBubble BubbleParameters = new();
    public readonly ZoStringBackedEnum<LuEventPayloadTalkBubble.Phase> Phase = new(LuEventPayloadTalkBubble.Phase.WaitForAction, ZoEnumType.Sequential);

    public override LuEventPayload MakeRuntimeObject() => new LuEventPayloadTalkBubble(BubbleParameters, Phase);
}
