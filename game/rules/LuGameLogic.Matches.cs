using Zorlane.Engine.Core;

namespace Lumbrel.Rules;

/// <summary>A shot, its match and the burst that the match earns.</summary>
public sealed partial class LuGameLogic
{
    /// <summary>Shoots the column's reel gem; an illegal tap changes nothing and answers why.</summary>
    public LuMoveResults ShootGem(ZoPointInt2d position) => throw new NotImplementedException();

    public LuMoveResults MatchGems(ZoPointInt2d position) => throw new NotImplementedException();

    /// <summary>Places the burst that the last match earned; the entry is empty when it earned none.</summary>
    public LuMoveResults CreateBursts() => throw new NotImplementedException();
}
