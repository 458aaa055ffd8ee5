using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Data;

/// <summary>Aims the reel laser at a square or switches it off.</summary>
public sealed class LuEventPayloadOverrideLaser(LuEventPayloadOverrideLaser.Mode mode, ZoPointInt2d newTarget) : LuEventPayload
{
    public enum Mode { Programmatic, Overridden, Disabled }

    public override void Run(LuMoveResults resultsToAppendTo, string eventName, LuGameLogic logic)
    {
        if (!Enum.IsDefined(mode))
            return;
        logic.OverriddenLaserTarget = mode == Mode.Overridden ? newTarget : ZoPointInt2d.Min;
        logic.DisableReelLaser = mode == Mode.Disabled;
    }
}
