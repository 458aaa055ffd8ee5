using Lumbrel.Rules;

namespace Lumbrel.Data;

/// <summary>Looks at a state instead of at records, so it is met on every record while the state holds.</summary>
public abstract class LuStateEventCondition : LuEventCondition
{
    public override bool CheckForMet(LuMoveResults results, LuGameLogic logic, LuGameEvent owningEvent) => WasMet(logic);
    public override float GetProgress() => 0f;
    public override float GetRequiredProgress() => 1f;
    public override LuGemGroup? GetGemForCondition() => null;
}
