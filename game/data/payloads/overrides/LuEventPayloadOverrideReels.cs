using Lumbrel.Rules;

namespace Lumbrel.Data;

/// <summary>Lays a pattern over the next fill of the reels, and may spin them for free.</summary>
public sealed class LuEventPayloadOverrideReels(LuConfigPattern newReelPattern, bool spinNow) : LuEventPayload
{
    public override void Run(LuMoveResults resultsToAppendTo, string eventName, LuGameLogic logic)
    {
        logic.ReelOverridePattern = newReelPattern;
        logic.SpinAtNextOpportunity = spinNow;
    }
}
