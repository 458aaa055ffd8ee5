namespace Lumbrel.Rules;

/// <summary>Goals and the end of the level.</summary>
public sealed partial class LuGameLogic
{
    /// <summary>The name of the event that is the current goal; empty when all goals are met.</summary>
    public string GoalEventName { get; set; } = "";

    /// <summary>The name of the goal that becomes current at the end of the move.</summary>
    public string NextGoalEventName { get; set; } = "";

    /// <summary>Whether the next goal is presented to the player.</summary>
    public bool PresentGoal { get; set; } = true;

    /// <summary>Ends a move: makes a queued goal current.</summary>
    public LuMoveResults CheckGameOver()
    {
        var results = LuMoveResultsStateEntry.GetFromPool(0f, LuMoveResultsStateEntry.Reason.CheckForGameOver);
        bool hasNewGoal = NextGoalEventName != GoalEventName;
        if (hasNewGoal)
        {
            GoalEventName = NextGoalEventName;
            results.AddResultingAction(LuMoveResultsSetGoal.GetFromPool(0f, GoalEventName));
            if (LevelDefinition.GetNamedEvent(GoalEventName) is { } goal)
                goal.Active = true;
        }

        bool wasDisabled = _disableAnalytics;
        _disableAnalytics = true;
        LevelDefinition.ProcessMoveResults(results, this);
        _disableAnalytics = wasDisabled;
        if (hasNewGoal && !_disableAnalytics)
            StartGoalProgress();
        return results;
    }

    /// <summary>Whether all goals are met.</summary>
    public bool IsWon() => GoalEventName == "";

    /// <summary>Whether the last goal is met while the move isn't over yet.</summary>
    public bool IsAboutToWin() => NextGoalEventName != GoalEventName && NextGoalEventName == "";

    /// <summary>A level ends by its goals, its timer or the player, never by the rules.</summary>
    public bool IsLost() => false;
}
