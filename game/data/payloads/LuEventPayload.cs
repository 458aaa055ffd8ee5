using Lumbrel.Rules;

namespace Lumbrel.Data;

/// <summary>What an event does when it fires. Never changed after construction, so look-ahead copies share it.</summary>
public abstract class LuEventPayload
{
    public abstract void Run(LuMoveResults resultsToAppendTo, string eventName, LuGameLogic logic);
}
