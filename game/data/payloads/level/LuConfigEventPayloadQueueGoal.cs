/*
 * Names the event that becomes the next goal and checks it against the level's event table.
 */
using Zorlane.Engine.Config;

namespace Lumbrel.Data;

/// <summary>Queues the next goal; an empty name ends the level.</summary>
public sealed class LuConfigEventPayloadQueueGoal : LuConfigEventPayload
{
    [KeySet(typeof(LuConfigLevel), nameof(LuConfigLevel.EventTable), allowEmptyKey: true)]
    public readonly ZoReadOnlyString GoalEventName = new("");
    public readonly ZoReadOnlyBool Present = new(true);

    /// <summary>
    /// A null name is turned into an empty one, which also means no next goal.
    /// </summary>
    public override LuEventPayload MakeRuntimeObject() => new LuEventPayloadQueueGoal(GoalEventName.Value ?? "", Present);

    public override string? DoCustomValidation()
    {
        // An empty name is legal, so it skips the lookup.
        if (string.IsNullOrEmpty(GoalEventName.Value))
            return base.DoCustomValidation();
        if (LuConfigLevel.FindLevelOf(this) is not { } level)
            return LuConfigLevel.NoLevelMessage;
        if (level.EventTable.GetValue(GoalEventName.ValueNotNull, null) is not { } goal)
            return "Event payload queue goal refers to non-existent event: " + GoalEventName.Value;
        // A goal event must start out inactive in the level; an active one is rejected even though
        // it exists.
        return goal.Active
            ? "Event payload queue goal refers to event that hasn't been marked inactive: " + GoalEventName.Value
            : base.DoCustomValidation();
    }
}
