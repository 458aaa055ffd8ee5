using Lumbrel.Rules;

namespace Lumbrel.Data;

/// <summary>Checks a state instead of records, so it is met at every record for as long as the state lasts.</summary>
public abstract class LuStateEventCondition : LuEventCondition
{
    public override bool CheckForMet(LuMoveResults results, LuGameLogic logic, LuGameEvent owningEvent) => WasMet(logic);
    public override float GetProgress() => 0f;
    public override float GetRequiredProgress() => 1f;
}
