namespace Zorlane.Engine.Core;

/// <summary>A registry of timed actions, for measuring by hand.</summary>
public static class ZoDebugTimer
{
    public static Dictionary<string, DateTime> TimedActions { get; } = [];

    public static bool EnableLogLaunchEvent { get; set; } = true;

    public static void LogActionStart(string? id, string? msg = null)
    {
        if (id is not null)
            TimedActions.TryAdd(id, DateTime.Now);
    }

    public static void LogActionEnd(string? id, string? msg = null)
    {
        if (id is not null)
            TimedActions.Remove(id);
    }

    public static void LogLaunchEvent(string eventName, string? message = null) { }

    public static void Log(string actionType, string? msg, DateTime startTime, bool includeDuration) { }
}
