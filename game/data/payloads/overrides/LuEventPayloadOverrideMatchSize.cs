using Lumbrel.Rules;

namespace Lumbrel.Data;

/// <summary>Changes the smallest core match that counts as a legal shot.</summary>
public sealed class LuEventPayloadOverrideMatchSize(LuEventPayloadOverrideMatchSize.Mode mode, int newMatchSize) : LuEventPayload
{
    public enum Mode { Programmatic, Overridden }

    public override void Run(LuMoveResults resultsToAppendTo, string eventName, LuGameLogic logic)
    {
        if (mode == Mode.Overridden)
            logic.MinMatchSize = newMatchSize;
        else if (mode == Mode.Programmatic)
            logic.MinMatchSize = LuGameLogic.DefaultMinimumMatchSize;
    }
}
