using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Data;

/// <summary>Sets when and where the hint is shown.</summary>
public sealed class LuEventPayloadOverrideHint(
    LuEventPayloadOverrideHint.TimeMode timeMode,
    LuEventPayloadOverrideHint.PositionMode positionMode,
    float overriddenTime,
    ZoPointInt2d overriddenPosition) : LuEventPayload
{
    public enum PositionMode { Programmatic, Overridden }

    public enum TimeMode { Programmatic, Overridden, Disabled }

    public override void Run(LuMoveResults resultsToAppendTo, string eventName, LuGameLogic logic)
    {
        logic.HintPositionMode = positionMode;
        logic.HintTimeMode = timeMode;
        if (positionMode == PositionMode.Overridden)
            logic.HintTarget = overriddenPosition;
        logic.HintTime = timeMode == TimeMode.Overridden ? overriddenTime : LuGameLogic.DefaultHintDuration;
    }
}
