using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>Holes in the board contain no gem that could fall, so the search continues above them, up to beyond the top row.</summary>
public sealed class LuFindOpenSquareBehaviorMissing : ILuFindOpenSquareBehavior
{
    public ZoPointInt3d OnFindOpenSquare(LuGemGroup ownerGroup, LuGemPiece controllingPiece, LuBoard board, ZoPointInt3d position)
    {
        var above = position + ZoPointInt3d.Up;
        return board.GetGemAt(above)?.OnFindOpenSquare(board, above) ?? above;
    }
}
