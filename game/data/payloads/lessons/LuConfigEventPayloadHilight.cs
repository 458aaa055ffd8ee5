/*
 * Pairs a highlight slide with a phase; the slide is handed to the runtime payload as configured,
 * without conversion to a separate runtime type.
 */
using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>Shows a highlight slide.</summary>
public sealed class LuConfigEventPayloadHilight : LuConfigEventPayload
{
    public readonly LuConfigHilightSlide HilightParameters = new();
    public readonly ZoStringBackedEnum<LuEventPayloadHilight.Phase> Phase = new(LuEventPayloadHilight.Phase.WaitForAction, ZoEnumType.Sequential);

    public override LuEventPayload MakeRuntimeObject() => new LuEventPayloadHilight(HilightParameters, Phase);
}
