using Lumbrel.Rules;

namespace Lumbrel.Data;

/// <summary>Met if the check at the end of a move finds that only a spin is possible. The next check may reset it.</summary>
public sealed class LuEventConditionSpinButtonEnabled : LuTriggerEventCondition
{
    public override bool CheckForMet(LuMoveResults results, LuGameLogic logic, LuGameEvent owningEvent)
    {
        if (results is not LuMoveResultsStateEntry { Initiator: LuMoveResultsStateEntry.Reason.CheckForGameOver })
            return false;
        Triggered = logic.CanSpin();
        return Triggered;
    }
}
