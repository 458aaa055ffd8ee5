using Lumbrel.Rules;

namespace Lumbrel.Data;

/// <summary>Sends an analytics event defined by the level.</summary>
public sealed class LuEventPayloadSendCustomAnalytics(string analyticsName) : LuEventPayload
{
    public override void Run(LuMoveResults resultsToAppendTo, string eventName, LuGameLogic logic)
        => logic.Reports.CustomEvent(analyticsName, logic);
}
