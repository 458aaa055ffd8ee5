using System.Numerics;
using Lumbrel.Rules;

namespace Lumbrel.Data;

/// <summary>Places the board at a fixed position instead of centring it on its squares.</summary>
public sealed class LuEventPayloadOverrideBoardCentering(LuEventPayloadOverrideBoardCentering.Mode mode, Vector3 overriddenPosition) : LuEventPayload
{
    public enum Mode { Programmatic, Overridden }

    public override void Run(LuMoveResults resultsToAppendTo, string eventName, LuGameLogic logic)
    {
        if (mode == Mode.Overridden)
        {
            logic.OverrideBoardPosition = true;
            logic.OverriddenBoardPosition = overriddenPosition;
        }
        else if (mode == Mode.Programmatic)
        {
            logic.OverrideBoardPosition = false;
        }
    }
}
