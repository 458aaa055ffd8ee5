using Lumbrel.Rules;

namespace Lumbrel.Data;

/// <summary>Makes another event the next goal; an empty name means that none follows.</summary>
public sealed class LuEventPayloadQueueGoal(string goalName, bool present) : LuEventPayload
{
    public override void Run(LuMoveResults resultsToAppendTo, string eventName, LuGameLogic logic)
    {
        if (logic.LevelDefinition.GetNamedEvent(logic.GoalEventName) is { } currentGoal)
            currentGoal.Active = false;
        logic.NextGoalEventName = goalName;
        logic.PresentGoal = present;
    }
}
