using Lumbrel.Data;

namespace Lumbrel.Rules;

/// <summary>Goals and the end of the level.</summary>
public sealed partial class LuGameLogic
{
    /// <summary>Ends a move: makes a queued goal current.</summary>
    public LuMoveResults CheckGameOver() => throw new NotImplementedException();

    /// <summary>All goals are met.</summary>
    public bool IsWon() => GoalEventName == "";

    /// <summary>The last goal is met, but the move isn't over yet.</summary>
    public bool IsAboutToWin() => NextGoalEventName != GoalEventName && NextGoalEventName == "";

    /// <summary>A level ends by its goals, its timer or the player, never by the rules.</summary>
    public bool IsLost() => false;

    public void UpdateGoalProgressData(LuGameEvent goalEvent) => throw new NotImplementedException();

    public void UpdateObstacleProgress(LuMoveResults microResult) => throw new NotImplementedException();
}
