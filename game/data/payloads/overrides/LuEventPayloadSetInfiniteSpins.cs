using Lumbrel.Rules;

namespace Lumbrel.Data;

/// <summary>Hides the spin count; spins are still counted.</summary>
public sealed class LuEventPayloadSetInfiniteSpins(bool infinite) : LuEventPayload
{
    public override void Run(LuMoveResults resultsToAppendTo, string eventName, LuGameLogic logic) => logic.InfiniteSpins = infinite;
}
