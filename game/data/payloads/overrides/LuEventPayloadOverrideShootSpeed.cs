using Lumbrel.Rules;

namespace Lumbrel.Data;

/// <summary>Changes the speed of a shot gem.</summary>
public sealed class LuEventPayloadOverrideShootSpeed(LuEventPayloadOverrideShootSpeed.Mode mode, float newSpeed) : LuEventPayload
{
    public enum Mode { Programmatic, Overridden }

    public override void Run(LuMoveResults resultsToAppendTo, string eventName, LuGameLogic logic)
    {
        if (mode == Mode.Overridden)
            logic.ShootSpeed = newSpeed;
        else if (mode == Mode.Programmatic)
            logic.ShootSpeed = LuGameLogic.DefaultShootSpeed;
    }
}
