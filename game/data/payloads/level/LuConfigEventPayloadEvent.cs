/*
 * Names an event of the same level and the state to give it, and checks that the name exists
 * before it is used.
 */
using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>Switches an event on or off.</summary>
public sealed class LuConfigEventPayloadEvent : LuConfigEventPayload
{
    [KeySet(typeof(LuConfigLevel), nameof(LuConfigLevel.EventTable))]
    public readonly ZoReadOnlyString EventName = new();
    public readonly ZoReadOnlyBool Activated = new(true);

    public override LuEventPayload MakeRuntimeObject() => new LuEventPayloadEvent(EventName.ValueNotNull, Activated);

    public override string? DoCustomValidation()
    {
        if (string.IsNullOrEmpty(EventName.Value))
            return "Event payload event refers to has undefined event name.";
        if (LuConfigLevel.FindLevelOf(this) is not { } level)
            return LuConfigLevel.NoLevelMessage;
        // The lookup comes last because it needs both a name and the enclosing level. The base
        // check runs only when the event was found.
        return level.EventTable.ContainsKey(EventName.ValueNotNull)
            ? base.DoCustomValidation()
            : "Event payload event refers to non-existent event: " + EventName.Value;
    }
}
