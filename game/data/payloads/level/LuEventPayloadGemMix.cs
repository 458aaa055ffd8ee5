using Lumbrel.Rules;

namespace Lumbrel.Data;

/// <summary>Switches a named gem mix of the level on or off.</summary>
public sealed class LuEventPayloadGemMix(string mixName, bool activatedState) : LuEventPayload
{
    public override void Run(LuMoveResults resultsToAppendTo, string eventName, LuGameLogic logic)
    {
        if (logic.LevelDefinition.GetNamedMix(mixName) is { } mix)
            mix.Active = activatedState;
    }
}
