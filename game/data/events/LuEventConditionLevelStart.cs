using Lumbrel.Rules;

namespace Lumbrel.Data;

/// <summary>Only met by the record of the level's start, before the first move.</summary>
public sealed class LuEventConditionLevelStart : LuTriggerEventCondition
{
    public override bool CheckForMet(LuMoveResults results, LuGameLogic logic, LuGameEvent owningEvent)
        => results is LuMoveResultsStateEntry { Initiator: LuMoveResultsStateEntry.Reason.LevelStart };
}
