namespace Lumbrel.Rules;

/// <summary>The level has a new goal, or no goal any more.</summary>
public sealed class LuMoveResultsSetGoal : LuMoveResults<LuMoveResultsSetGoal>
{
    public string NewGoalName { get; private set; } = null!;

    public static LuMoveResultsSetGoal GetFromPool(float deltaTime, string newGoalName)
    {
        var record = Take(deltaTime);
        record.NewGoalName = newGoalName;
        return record;
    }

    public override string GetSpecificString() =>
        $"{nameof(LuMoveResultsSetGoal)}: New Goal: {NewGoalName}";
}
