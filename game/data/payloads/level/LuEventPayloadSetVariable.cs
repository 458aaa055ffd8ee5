using Lumbrel.Rules;

namespace Lumbrel.Data;

/// <summary>Sets a lesson's flag in the player's profile.</summary>
public sealed class LuEventPayloadSetVariable(string variableName) : LuEventPayload
{
    public override void Run(LuMoveResults resultsToAppendTo, string eventName, LuGameLogic logic)
    {
        if (logic.ReallyPlaying)
            logic.Reports.VariableSet(variableName);
    }
}
