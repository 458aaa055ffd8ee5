using Lumbrel.Data;

namespace Lumbrel.Rules;

/// <summary>How far the goals got, for the level's analytics.</summary>
public sealed partial class LuGameLogic
{
    /// <summary>Set on look-ahead copies and while goals switch: nothing is written down.</summary>
    private bool _disableAnalytics;

    private string _tuningVersion = "";
    private int _targetWinRate;

    public void UpdateGoalProgressData(LuGameEvent goalEvent)
    {
    }

    public void UpdateObstacleProgress(LuMoveResults microResult)
    {
    }

    private void StartGoalProgress(LuGameEvent goal)
    {
    }
}
