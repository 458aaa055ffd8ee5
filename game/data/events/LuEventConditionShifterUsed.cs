/*
 * Triggers on a gem group moved by the player's shift or displaced by it.
 */
using Lumbrel.Rules;

namespace Lumbrel.Data;

/// <summary>Waits for the player to shift a gem.</summary>
public sealed class LuEventConditionShifterUsed : LuTriggerEventCondition
{
    public override bool CheckForMet(LuMoveResults results, LuGameLogic logic, LuGameEvent owningEvent)
    {
        if (results is not LuMoveResultsGemGroupMoved moved)
            return false;
        // Or-ing keeps an earlier shift: a later move for another reason must not clear it before
        // the event fires.
        Triggered |= moved.Initiator is LuMoveResultsGemGroupMoved.Reason.ShiftedByPlayer or LuMoveResultsGemGroupMoved.Reason.DisplacedByShifter;
        return Triggered;
    }
}
