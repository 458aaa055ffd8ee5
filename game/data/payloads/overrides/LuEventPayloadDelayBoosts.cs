using Lumbrel.Rules;

namespace Lumbrel.Data;

/// <summary>Holds the start boosts back. Has to fire while the level loads.</summary>
public sealed class LuEventPayloadDelayBoosts(bool delay) : LuEventPayload
{
    public override void Run(LuMoveResults resultsToAppendTo, string eventName, LuGameLogic logic) => logic.DelayBoosts = delay;
}
