using Lumbrel.Rules;
using Zorlane.Engine.Core;

namespace Lumbrel.Behaviours;

/// <summary>A hole in the board holds nothing that could fall: the search goes on above it, up to beyond the top row.</summary>
public sealed class LuFindOpenSquareBehaviorMissing : ILuFindOpenSquareBehavior
{
    public ZoPointInt3d OnFindOpenSquare(LuGemGroup ownerGroup, LuGemPiece controllingPiece, LuBoard board, ZoPointInt3d position)
    {
        var above = position + ZoPointInt3d.Up;
        return board.GetGemAt(above)?.OnFindOpenSquare(board, above) ?? above;
    }
}
