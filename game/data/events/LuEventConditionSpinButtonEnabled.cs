using Lumbrel.Rules;

namespace Lumbrel.Data;

/// <summary>Met when the check at a move's end finds that only a spin is left; the next check may take it back.</summary>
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
