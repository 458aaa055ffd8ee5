using Zorlane.Engine.Core;

namespace Lumbrel.Rules;

/// <summary>The player's two tricks, the hammer and the shifter.</summary>
public sealed partial class LuGameLogic
{
    public bool IsHammerable(ZoPointInt2d position) => throw new NotImplementedException();

    public LuMoveResults UseHammer(ZoPointInt2d position) => throw new NotImplementedException();

    /// <summary>Moves a reel gem to another column; a gem there changes places with it.</summary>
    public LuMoveResults UseShifter(ZoPointInt2d startPosition, ZoPointInt2d endPosition) => throw new NotImplementedException();
}
