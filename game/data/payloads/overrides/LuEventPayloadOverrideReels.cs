using Lumbrel.Rules;

namespace Lumbrel.Data;

/// <summary>Applies a pattern to the next fill of the reels and can spin them for free.</summary>
public sealed class LuEventPayloadOverrideReels(LuConfigPattern newReelPattern, bool spinNow) : LuEventPayload
{
    public override void Run(LuMoveResults resultsToAppendTo, string eventName, LuGameLogic logic)
    {
        logic.ReelOverridePattern = newReelPattern;
        logic.SpinAtNextOpportunity = spinNow;
    }
}
