using Lumbrel.Data;

namespace Lumbrel.Rules;

/// <summary>Bursts that the player's boosts put on the board before the first move.</summary>
public sealed partial class LuGameLogic
{
    private bool _doubleLaser;

    public LuMoveResults RunStartBurst() => throw new NotImplementedException();

    public LuMoveResults RunStartRockets() => throw new NotImplementedException();

    public LuMoveResults RunStartBomb() => throw new NotImplementedException();

    public LuMoveResults RunStartSuperwild() => throw new NotImplementedException();

    public LuMoveResults RunEventBoost(LuDefinitionTableGems.Prototype boostType) => throw new NotImplementedException();

    public void SetDoubleLaser() => _doubleLaser = true;

    public bool HasDoubleLaser() => _doubleLaser;
}
