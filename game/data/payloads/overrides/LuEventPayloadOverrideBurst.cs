using Lumbrel.Rules;

namespace Lumbrel.Data;

/// <summary>Chooses the burst that the next large match creates, or forbids bursts.</summary>
public sealed class LuEventPayloadOverrideBurst(LuEventPayloadOverrideBurst.Mode mode, LuConfigGemPiece newPiece) : LuEventPayload
{
    public enum Mode { Programmatic, Overridden, Disabled }

    public override void Run(LuMoveResults resultsToAppendTo, string eventName, LuGameLogic logic)
    {
        if (!Enum.IsDefined(mode))
            return;
        logic.OverriddenBurst = mode == Mode.Overridden ? newPiece : null;
        logic.DisableBurstCreation = mode == Mode.Disabled;
    }
}
