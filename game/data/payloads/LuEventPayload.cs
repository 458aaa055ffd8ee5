using Lumbrel.Rules;

namespace Lumbrel.Data;

/// <summary>An action of an event that has fired. Immutable, so look-ahead copies share it.</summary>
public abstract class LuEventPayload
{
    public abstract void Run(LuMoveResults resultsToAppendTo, string eventName, LuGameLogic logic);
}
