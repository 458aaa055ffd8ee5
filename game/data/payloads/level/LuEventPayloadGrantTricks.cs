/*
 * Passes a grant of tricks to the logic's reports, translating its own trick type into a
 * ConsumableType.
 */
using Lumbrel.Rules;

namespace Lumbrel.Data;

/// <summary>Gives the player hammers or shifters.</summary>
public sealed class LuEventPayloadGrantTricks(LuEventPayloadGrantTricks.TrickType trickType, int deltaTricks) : LuEventPayload
{
    public enum TrickType { Hammer, Shifter }

    public override void Run(LuMoveResults resultsToAppendTo, string eventName, LuGameLogic logic)
    {
        // Without this test the conditional would turn an undefined type into a shifter.
        if (Enum.IsDefined(trickType))
            logic.Reports.TricksGranted(trickType == TrickType.Hammer ? ConsumableType.Hammer : ConsumableType.Shifter, deltaTricks, logic);
    }
}
