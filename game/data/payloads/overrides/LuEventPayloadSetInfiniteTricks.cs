using Lumbrel.Rules;

namespace Lumbrel.Data;

/// <summary>Makes a trick free of charge.</summary>
public sealed class LuEventPayloadSetInfiniteTricks(bool infinite, LuEventPayloadSetInfiniteTricks.TrickType trickType) : LuEventPayload
{
    public enum TrickType { Hammer, Shifter }

    public override void Run(LuMoveResults resultsToAppendTo, string eventName, LuGameLogic logic)
    {
        if (trickType == TrickType.Hammer)
            logic.InfiniteHammers = infinite;
        else
            logic.InfiniteShifters = infinite;
    }
}
