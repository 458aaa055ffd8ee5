using Zorlane.Engine.Core;

namespace Lumbrel.Rules;

/// <summary>Firing bursts and combining them.</summary>
public sealed partial class LuGameLogic
{
    /// <summary>Fires the tappable piece that the player tapped.</summary>
    public LuMoveResults FireSinglePowerup(ZoPointInt2d position) => throw new NotImplementedException();

    /// <summary>Hits the squares, or fires what is queued on the board when there are none, and all that follows.</summary>
    public LuMoveResults FirePowerup(List<ZoPointInt2d> positions) => throw new NotImplementedException();

    /// <summary>Combines neighbouring tappable pieces into one; none when there is nothing to combine.</summary>
    public LuMoveResults? TryToCombinePowerups(ZoPointInt3d initialPosition) => throw new NotImplementedException();

    public LuMoveResults? RunCombinedSuperwild(ZoPointInt3d initialPosition) => throw new NotImplementedException();

    public LuMoveResults? FireConvertedPowerups() => throw new NotImplementedException();

    public LuMoveResults? FireNextTypeOfPowerups() => throw new NotImplementedException();
}
