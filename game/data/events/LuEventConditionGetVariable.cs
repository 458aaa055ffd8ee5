using Lumbrel.Rules;

namespace Lumbrel.Data;

/// <summary>Met while a lesson's flag in the player's profile has a given value. Never met in a look-ahead game.</summary>
public sealed class LuEventConditionGetVariable(string variableName, bool value) : LuStateEventCondition
{
    public override bool WasMet(LuGameLogic logic) => logic.ReallyPlaying && logic.Facts.IsVariableSet(variableName) == value;

    public override string GetGoalText(float partialProgress, bool useShortText, LuConfigViewTable viewTable)
        => $"Is variable {variableName} {(value ? " set?" : " unset?")}";
}
