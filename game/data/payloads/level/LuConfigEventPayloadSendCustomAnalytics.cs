/*
 * Holds the name under which the event is reported, "CustomEvent" unless the level sets another,
 * for LuEventPayloadSendCustomAnalytics.
 */
using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>Sends an analytics event.</summary>
public sealed class LuConfigEventPayloadSendCustomAnalytics : LuConfigEventPayload
{
    public readonly ZoReadOnlyString EventName = new("CustomEvent");

    public override LuEventPayload MakeRuntimeObject() => new LuEventPayloadSendCustomAnalytics(EventName.ValueNotNull);
}
