using Lumbrel.Rules;

namespace Lumbrel.Data;

/// <summary>Makes another event the next goal. An empty name means that there is no next goal.</summary>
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
