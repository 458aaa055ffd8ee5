using Lumbrel.Rules;

namespace Lumbrel.Data;

/// <summary>Switches another event on or off, starting with the next record.</summary>
public sealed class LuEventPayloadEvent(string eventToSwitch, bool activatedState) : LuEventPayload
{
    public override void Run(LuMoveResults resultsToAppendTo, string eventName, LuGameLogic logic)
        => logic.LevelDefinition.QueuedEventChanges.Add(new(eventToSwitch, activatedState));
}
