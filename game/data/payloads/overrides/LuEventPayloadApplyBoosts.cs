using Lumbrel.Rules;

namespace Lumbrel.Data;

/// <summary>Releases the start boosts at the next wait for an action.</summary>
public sealed class LuEventPayloadApplyBoosts : LuEventPayload
{
    public override void Run(LuMoveResults resultsToAppendTo, string eventName, LuGameLogic logic) => logic.ApplyBoostsNow = true;
}
