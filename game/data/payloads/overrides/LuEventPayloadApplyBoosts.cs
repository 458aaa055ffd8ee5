using Lumbrel.Rules;

namespace Lumbrel.Data;

/// <summary>Releases the start boosts the next time the game waits for an action.</summary>
public sealed class LuEventPayloadApplyBoosts : LuEventPayload
{
    public override void Run(LuMoveResults resultsToAppendTo, string eventName, LuGameLogic logic) => logic.ApplyBoostsNow = true;
}
